"""The way to the lighthouse at noon: somebody has watered it, and not a drop too far to either side."""
from kit import disc, inlay, polygon, thread
from places import harbour
from things.lights import lighthouse
from things.scenery import near_sides, wave_sheet

SAND, DRY, WET = '#f0d9a9', '#e3c68f', '#b38a58'


def edge(side, y):
    """Where the wet part ends: it leads to the door, and becomes wider towards us."""
    return 640 + side * (11 + (y - 640) * .235)


def watered():
    drawing = harbour.sky() + wave_sheet(560, '#6fb3c9', 260, 18, 40) + wave_sheet(592, '#4f97b5', 300, 20, 150)
    drawing += wave_sheet(624, '#fbf3e2', 420, 16, 60) + wave_sheet(634, SAND, 420, 16, 60, shadow=None)
    drawing += lighthouse(640, 650, .62, wall='#fdeed2', stripe='#4d86a3')
    for y, length, start in ((720, 520, 30), (860, 640, 300), (1040, 760, 90), (1280, 900, 420)):
        drawing += wave_sheet(y, DRY if y in (720, 1040) else SAND, length, 20, start, shadow=None)
    corners = (-1, 650), (1, 650), (1, 1724), (-1, 1724)
    drawing += inlay(polygon(*((edge(side, y), y) for side, y in corners)), WET)
    shine = ''.join(f'M{edge(-.62, y):.0f} {y}H{edge(.2 if y % 4 else .5, y):.0f}' for y in range(700, 1500, 62))
    drawing += thread(shine, '#e6cfa4', 5, .7)
    steps = ((560, 800), (742, 880), (520, 930), (800, 1000), (470, 1090), (850, 1160))
    return drawing + ''.join(disc(x, y, 7, '#c9a877', height=4) for x, y in steps) + near_sides('#1c4268')
