"""The lighthouse log: a page that is seven years old and opens by itself, and last Monday's.
What nobody has read out yet can't be read."""
from items.writing import written
from kit import faint, inlay, paper, polygon, put, thread
from things import words

SEVEN_YEARS_AGO = '六時。巻野の舟、出る', '人、一。時計、一', '六時三分。桟橋に、人、一', '六時四分。人、一', '六時五分。人、一'
MONDAY = '六時。舟、出る', '六時三分。桟橋に、人、一', '六時四分。人、一', '六時五分。人、一', '六時六分。人、一'


def page(read, entries=SEVEN_YEARS_AGO, overleaf=''):
    """340 by 440; its first entry stands on the right."""
    drawing = paper(polygon((-26, 10), (346, 10), (350, 452), (-26, 452)), '#23477a', 'deep')
    drawing += paper('-18,10! 150,-4 340,6! 340,436! 150,426 -18,440!', '#fbf3e2', 'sheet')
    drawing += inlay('-18,10! 12,4! 12,438! -18,440!', '#d9c39b')
    drawing += thread(''.join(f'M{18 + step * 63} 26V412' for step in range(6)), '#c9a98a', 2.4) + overleaf
    for number, text in enumerate(entries):
        x = 301 - number * 63
        if number < read:
            drawing += words.column(x, 60, text, 29, 'sumi', 600, 1.02)
        else:
            drawing += put(written(40 + number, 0, 0, 270 - number * 22, 22, '#3f3a5c', .7), x - 11, 36, 1, 90)
    return put(drawing, 34, 14)


def monday(read):
    return page(read, MONDAY)


def monday_to_its_back():
    """The ink of the next page shows through, and says the same."""
    overleaf = ''
    for number, minute in enumerate('七八九十'):
        entry = words.column(0, 60, f'六時{minute}分。人、一', 29, 'sumi', 600, 1.02)
        overleaf += put(entry, 81 + number * 63, 0, mirror=True)
    return page(5, MONDAY, faint(overleaf, .26))
