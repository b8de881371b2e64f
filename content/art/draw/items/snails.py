"""Goro, who comes back every morning: on a hand, on the wall where he was put, all the others, and he on the door."""
import random

from items.three_buds import finger
from kit import box, disc, flat, inlay, inside, paper, put, thread
from people.fuki import JACKET, JACKET_DARK, JACKET_LIGHT
from people.person import GLOVE, GLOVE_FOLD
from stills.forty_steps import SHELL, SHELL_LIGHT, goro, spiral


def open_hand():
    """It comes from the right and holds him out to us; he stands on (0, 0)."""
    drawing = paper('226,-44! 322,-58 330,16 318,92! 226,74!', JACKET, 'sheet')
    drawing += inlay('226,46! 322,62! 318,92! 226,74!', JACKET_DARK)
    drawing += paper('208,-48! 240,-52! 244,84! 212,80!', JACKET_LIGHT, 'thin')
    for y, length, fill in ((0, 170, '#e9dcc2'), (10, 192, GLOVE), (26, 180, GLOVE)):
        drawing += put(finger(length, 38, fill, GLOVE_FOLD), -76, y, 1, 86)
    palm = '-96,-10! 20,-4 110,-8 176,-26 216,-38! 216,68! 140,66 30,58 -60,50 -98,42!'
    drawing += paper(palm, GLOVE, 'thin')
    drawing += inlay('-96,28! 40,38 140,42 216,36! 216,68! 140,66 30,58 -60,50 -98,42!', GLOVE_FOLD, .4)
    return drawing + thread('192,-30 198,18 192,66', 'kohaku', 3)


def introduced():
    """One horn is enough for the first time."""
    return flat(put(open_hand(), 258, 252)) + put(goro(horns=1, marked=None), 208, 250, .84)


def the_other_way():
    """Forty steps from the cabbage. What he has done in one night: three inches."""
    drawing = paper(box(12, 218, 576, 26), '#c9c5b0', 'thin') + inlay(box(20, 244, 560, 108), '#a9a695')
    joints = 'M24 298H576'
    joints += ''.join(f'M{x + row % 2 * 46} {246 + row * 54}v48' for row in range(2) for x in range(70, 540, 92))
    drawing += thread(joints, '#8f8c7e', 4) + thread('330,213 430,210 520,214', '#eef6f4', 11)
    return drawing + put(goro(marked=0), 230, 220, .84, mirror=True)


def guest():
    """They all have the same face."""
    drawing = thread('M-26 0H22M20 0L29 -15M29 -15L26 -28M29 -15L39 -25', '#e3c39a', 6)
    return drawing + disc(-4, -15, 18, SHELL) + thread(spiral(12, 1.4), SHELL_LIGHT, 3.4)


ROWS = ((-176, 3), (-110, 5), (-40, 6), (34, 6), (106, 4), (172, 3))        # how high they sit, and how many


def below_the_leaf():
    """Twenty-seven, and all of them eat."""
    chance, guests, drawing = random.Random(4), '', ''
    for x, y, fill in ((-128, 0, '#4f8a62'), (128, 0, '#4a835c'), (0, 84, '#6fa772'), (0, -66, '#8bb983')):
        drawing += disc(300 + x, 262 + y, 158, fill, 'thin', height=142)
    drawing += disc(300, 268, 104, '#b3d199', 'thin', height=96) + thread('300,362 288,262 308,184', '#dcebba', 8)
    for y, count in ROWS:
        for number in range(count):
            x = (number - (count - 1) / 2) * 86 + chance.uniform(-10, 10)
            guests += put(guest(), 300 + x, 274 + y + chance.uniform(-9, 9), 1.16, chance.uniform(-16, 16),
                          chance.random() < .5)
    return flat(drawing + guests)


def on_the_door(height):
    """Up a bar of the glasshouse's door, whose sill is the lower edge; the rain has spread his mark."""
    drawing = thread(f'M138 {height + 60}V820', '#dcebe9', 5) + put(goro(), 140, height, .5, -90)
    return inside(drawing, box(0, 0, 300, 796), 'above-the-sill')
