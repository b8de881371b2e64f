"""The chart on which a story is followed: the sea around the island, its places, and the reader's boat. And the desk on
which one's next steps lie."""
import random

from kit import around, bitten, box, disc, faint, glow, inlay, paper, polygon, put, thread, together
from interface.part import Part
from interface.sheets import RIM
from things.letters import paper_boat
from things.lights import beam, lighthouse

SIDE = 1536         # the whole chart: twelve fields of 128
DEPTHS = ('#17294f', '#1b3160', '#203a70', '#264581')


def coast(x, y, radius, seed, wide=1.0):
    """A round line that no compass has drawn."""
    chance = random.Random(seed)
    points = (around(0, 0, radius * chance.uniform(.86, 1.1), degrees) for degrees in range(0, 360, 24))
    return [(x + across * wide, y + down) for across, down in points]


def rose(x, y, radius):
    """Which way north is."""
    drawing = disc(x, y, radius * 1.16, 'nami', opacity=.1)
    for turn in range(0, 360, 45):
        reach = radius if turn % 90 == 0 else radius * .62
        tip = around(x, y, reach, turn)
        for side, fill, opacity in ((-45, 'kasumi', .34), (45, 'nami', .2)):
            drawing += inlay(polygon((x, y), around(x, y, radius * .2, turn + side), tip), fill, opacity)
    return drawing


def island():
    """The lighthouse, and what grows in its shade."""
    drawing = paper(coast(768, 520, 176, 5, 1.5), '#31507f', 'sheet')
    drawing += paper(coast(768, 506, 136, 9, 1.5), '#3c5f78', 'thin')
    drawing += paper(coast(800, 500, 74, 3, 1.6), '#4a7072', 'thin')
    return drawing + put(lighthouse(0, 0, .9, beam(-860, 150, 90, .14)), 700, 520)


def sea_chart():
    """Nobody finds the island on it: it lies in the fold."""
    drawing = inlay(box(-10, -10, SIDE + 20, SIDE + 20), '#14234d')
    for number, fill in enumerate(DEPTHS):
        drawing += paper(coast(768, 600 - 20 * number, 700 - 130 * number, 20 + number, 1.15), fill, 'thin')
    lines = ''.join(f'M{at} 0V{SIDE}M0 {at}H{SIDE}' for at in range(192, SIDE, 192))
    drawing += thread(lines, 'nami', 1.5, .16) + island() + rose(1240, 1200, 120)
    drawing += faint(paper_boat(330, 1130, .5, -4) + paper_boat(1130, 930, .36, 5), .5)
    for fold in (384, 768, 1152):
        drawing += inlay(box(fold, 0, 10, SIDE), 'yami', .16) + inlay(box(fold - 3, 0, 3, SIDE), 'shiro', .07)
    drawing += thread(bitten(22, 22, SIDE - 44, SIDE - 44, 30), 'kohaku', 2.5, .6)
    return Part('ground-chart', 'grounds', SIDE, SIDE, together(drawing, 'washi'), use='a sea to be dragged about')


def place(name, fill, hairline, shadow, use):
    drawing = disc(48, 48, 44, fill, shadow) + thread('M48 11A37 37 0 1 1 47.9 11', hairline, 1.8, .8)
    if fill == 'ai':
        drawing += thread('M48 4A44 44 0 1 1 47.9 4', RIM, 1.5, .9)
    return Part(f'place-{name}', 'chart', 96, 96, drawing, (22,) * 4, use=use)


def boat():
    """The reader's own, with her lamp."""
    drawing = glow(66, 58, 64, 'akari', 1.4) + paper_boat(66, 110, .5, -3) + disc(66, 54, 7, 'hinote')
    return Part('chart-boat', 'chart', 132, 122, drawing, use='where the story goes on')


def road():
    """With clear edges, so that it stays smooth however it is turned."""
    return Part('chart-road', 'chart', 40, 8, inlay('M4 0H36A4 4 0 0 1 36 8H4A4 4 0 0 1 4 0Z', 'shiro'), (2,) * 4,
                (8, None, 8, None), 'from one place to the next; takes a colour')


def desk():
    """A board of wood, and its dark front with a hairline like that of the walls."""
    drawing = inlay(box(-10, 14, 660, 100), '#1d173a') + inlay(box(-10, 14, 660, 14), 'yami', .5)
    drawing += thread('M12 14V74A14 14 0 0 1 26 88H614A14 14 0 0 1 628 74V14', 'kohaku', 1.5, .45)
    drawing += paper(box(-10, 0, 660, 18), '#8a5f33', 'sheet') + inlay(box(-10, 0, 660, 3), 'kohaku')
    return Part('desk', 'grounds', 640, 100, drawing, (8, 22, 8, 8), (None, 48, None, 32),
                'below a picture: what one can do there')


def chart_parts():
    return [
        sea_chart(), boat(), road(), desk(),
        place('read', 'shiro', 'kohaku', 'sheet', 'an episode that was read'),
        place('next', 'primary', 'kogecha', 'sheet', 'the one to read now'),
        place('closed', 'kumo', 'kumoji', None, 'one that waits'),
    ]
