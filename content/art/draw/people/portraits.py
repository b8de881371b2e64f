"""Pictures made of finished people: thumbs, cards, and the sheets on which one compares them."""
from kit import box, circle, crop, disc, document, inlay, inside, thread
from people import fuki, postman, shirube, toki
from people.face import FEELINGS
from people.person import posed

PARTNERS = {person.name: person for person in (shirube.PERSON, toki.PERSON, fuki.PERSON)}
WALLS = ('#22406e', '#294a78')
CARD_WALLS = {'Base': '#22406e', 'smile': '#5c4a78', 'sad': '#3a5a78', 'surprised': '#2f6d98', 'angry': '#6d3f52'}


def wall(fill):
    return inlay(box(-500, -500, 3000, 3000), fill)


def with_moon(person, face, fill):
    """Dark hair needs something light behind it."""
    x, y = person.face_middle
    return wall(fill) + disc(x, y - 10, 182, 'moon') + posed(person, face)


def thumb(person):
    """His face before his own colour, 256 x 256."""
    x, y = person.face_middle
    drawing = wall(person.background) + disc(x, y - 10, 190, 'shiro', opacity=.4) + posed(person, 'Base')
    return document(256, 256, drawing, (x - 204, y - 214, 408, 408))


def icon(person):
    """His face as a small round picture for night, 58 x 58."""
    x, y = person.face_middle
    edge = circle(x, y - 10, 170)
    drawing = inside(wall(person.background) + disc(x, y - 10, 170, 'shiro', opacity=.35) + posed(person, 'Base'), edge,
                     'edge') + thread(edge, 'akari', 9)
    return document(58, 58, drawing, (x - 176, y - 186, 352, 352))


def card(person, face):
    """The picture of a partner card, 200 x 216."""
    x, y = person.face_middle
    return document(200, 216, with_moon(person, face, CARD_WALLS[face]), (x - 195, y - 212, 390, 421))


# ---------------------------------------------------------------- sheets

def family():
    """Three partners at the size they have while one reads."""
    row = ''
    for number, person in enumerate(PARTNERS.values()):
        row += crop(number * 640, 0, 640, 900, with_moon(person, 'Base', WALLS[number % 2]), (192, -20, 640, 900))
    return document(1920, 900, row)


def lineup():
    """Whole figures, to compare the outlines."""
    drawings = [posed(person, 'Base') for person in PARTNERS.values()] + [postman.figure()]
    row = ''
    for number, drawing in enumerate(drawings):
        row += crop(number * 480, 0, 480, 800, wall(WALLS[number % 2]) + drawing, (20, 0, 960, 1600))
    return document(1920, 800, row)


def faces():
    """Each row one person, each column one expression."""
    rows = ''
    for row, person in enumerate(PARTNERS.values()):
        x, y = person.face_middle
        for column, face in enumerate(FEELINGS):
            drawing = with_moon(person, face, WALLS[(row + column) % 2])
            rows += crop(column * 360, row * 400, 360, 400, drawing, (x - 198, y - 218, 396, 440))
    return document(1800, 1200, rows)
