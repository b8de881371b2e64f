"""What lies behind the main stories: the sea chart on which they are marked, the tray for what one may do, and each
partner on his way."""
import math
from functools import partial

from interface.sheets import lined_sheet
from kit import around, box, circle, disc, document, glow, inlay, picture, polygon, put, thread, together
from people.portraits import BACKS, PARTNERS

CHART = (640, 1136)
ISLAND = (320, 470)         # on the fold: nobody finds it who folds his chart neatly


# ---------------------------------------------------------------- the chart

def coast(radius, wobble):
    """A closed line around the island, as a lead line would find it."""
    points = []
    for step in range(18):
        degrees, turn = step * 20, math.radians(step * 20)
        reach = radius * (1 + .09 * math.sin(2 * turn + wobble) + .06 * math.sin(3 * turn + wobble * 2))
        x, y = around(*ISLAND, reach, degrees)
        points.append((x, ISLAND[1] + (y - ISLAND[1]) * 1.25))
    return points


def depths():
    """The nearer, the shallower: one sheet over the other."""
    drawing = ''
    for number, radius in enumerate((640, 520, 412, 316, 232, 160, 100)):
        shore = coast(radius, number * 1.7)
        drawing += inlay(shore, ('#14254b', '#162950', '#182d57', '#1a315e', '#1c3665', '#1f3b6d', '#224176')[number])
        drawing += thread([*shore, shore[0]], 'nami', 1.4, .2)
    return drawing


def compass(x, y, radius):
    """Eight points; north is light."""
    drawing = thread(circle(x, y, radius), 'nami', 1.5, .4) + thread(circle(x, y, radius * .8), 'nami', 1, .3)
    for degrees, reach in ((45, .62), (135, .62), (225, .62), (315, .62), (90, .95), (180, .95), (270, .95), (0, 1.1)):
        tip = around(x, y, radius * reach, degrees)
        sides = [around(x, y, radius * .15, degrees + turn) for turn in (-45, 45)]
        drawing += inlay(polygon((x, y), sides[0], tip), 'kasumi' if degrees == 0 else '#35588c', .9)
        drawing += inlay(polygon((x, y), sides[1], tip), 'nami' if degrees == 0 else '#274674', .9)
    return drawing


def margin():
    """Minutes along the edge, light and dark."""
    width, height = CHART
    drawing = thread(box(14, 14, width - 28, height - 28), 'nami', 1.5, .35)
    drawing += thread(box(24, 24, width - 48, height - 48), 'nami', 1, .35)
    for number in range(0, 28, 2):
        y = 24 + number * (height - 48) / 28
        drawing += inlay(box(15, y, 8, (height - 48) / 28), 'nami', .3)
        drawing += inlay(box(width - 23, y, 8, (height - 48) / 28), 'nami', .3)
    return drawing


def folds():
    """It has been carried about: each crease has a lit side and a dark one."""
    width, height = CHART
    drawing = inlay(box(320, 0, 30, height), 'yami', .2) + thread(f'M320 0V{height}', 'kasumi', 1.5, .25)
    for y in (284, 568, 852):
        drawing += inlay(box(0, y, width, 22), 'yami', .16) + thread(f'M0 {y}H{width}', 'kasumi', 1.5, .18)
    return drawing


def chart():
    drawing = inlay(box(-10, -10, 660, 1156), '#122146') + depths() + margin() + compass(520, 980, 74)
    light = glow(*ISLAND, 54, 'hinote', 1.2) + disc(*ISLAND, 4.5, 'hinote')
    return picture(*CHART, drawing + folds() + light)


# ---------------------------------------------------------------- the tray

def tray():
    """Seven buttons lie on it."""
    width, height, room = 608, 600, 22
    drawing = lined_sheet(width, height, 'yoru', 'akari', 16, 8, 'sheet', .7)
    view = (-room, -room, width + 2 * room, height + 2 * room)
    return document(*view[2:], together(drawing, 'washi'), view)


# ---------------------------------------------------------------- somebody on his way

def way(name):
    """He has turned to what comes next. His feet are hidden by the list of his chapters."""
    halos = disc(320, 300, 290, '#ffe9b4', opacity=.05) + disc(320, 300, 254, '#ffe9b4', opacity=.08)
    moon = disc(320, 300, 216, '#5f7fb0', 'thin')
    return document(640, 760, halos + moon + put(BACKS[name](), -80, 50, .8))


def files():
    return {'quest/chart': chart, 'quest/tray': tray,
            **{f'quest/{name}-way': partial(way, name) for name in PARTNERS}}
