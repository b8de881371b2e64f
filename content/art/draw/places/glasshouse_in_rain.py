"""The glasshouse on a rainy day: no sun, and nothing to be seen of the sea."""
import random

from kit import box, disc, inlay, thread
from places.glasshouse import SUN, near, plants, shell
from things.lights import in_light
from things.scenery import wave_sheet


def outside():
    drawing = inlay(box(0, 0, 1280, 1400), '#6f8795')
    for y, fill, start in ((210, '#7d949f', 60), (400, '#8ba1a8', 300), (600, '#98acb0', 140)):
        drawing += wave_sheet(y, fill, 560, 44, start, bottom=1400)
    drawing += disc(*SUN, 186, '#a9babc', opacity=.8)
    drawing += wave_sheet(800, '#8199a3', 220, 10, 30, bottom=1400)
    drawing += wave_sheet(1010, '#7a9082', 700, 60, 120, bottom=1400)
    return drawing + wave_sheet(1110, '#6a8274', 560, 40, 330, bottom=1400)


def rain():
    chance, cuts = random.Random(12), ''
    for _ in range(240):
        x, y, length = chance.uniform(0, 1300), chance.uniform(-60, 1200), chance.uniform(40, 110)
        cuts += f'M{x:.0f} {y:.0f}l{-length * .1:.0f} {length:.0f}'
    return thread(cuts, '#dbe7e6', 2.6, .5)


def by_day():
    drawing = outside() + rain() + in_light(shell(), (.74, .8, .84))
    return drawing + in_light(plants() + near(), (.74, .82, .84))
