"""A night without wind, over the side of the postman's boat: fog hides the island. And when its light comes."""
from kit import box, disc, glow, inlay, inside, paper, put, thread, together
from places.storm_sea import GOLDEN, LAMP, beams, lamp_light, tower
from things.lights import in_light
from things.scenery import wave_sheet

THICK = 56      # one band of fog

# From far away to the boat: a sheet's colour, and its bands, each with its lower edge and its two ends.
BANKS = (
    ('#86a9bc', ((556, -40, 706), (612, -40, 1320), (668, -40, 1320))),
    ('#6f96af', ((612, 860, 1320), (668, 742, 1320), (724, -40, 1320))),
    ('#557d9b', ((668, -40, 430), (724, -40, 600), (780, -40, 1320), (836, -40, 700))),
    ('#3f6685', ((780, 690, 1320), (836, 520, 1320), (892, -40, 1320))),
)
WISPS = ((236, 900, 1320), (292, 1010, 1320), (330, -40, 330))
ABOARD = ((862, 700, 1320), (918, 860, 1320))

RAIL = '-40,716! 256,760 640,806 1056,838 1320,850!'
PLANKS = '-40,746! 256,790 640,836 1056,868 1320,880! 1320,1740! -40,1740!'
HOOK, FLAME, THOLE = (440, 782), (486, 702), (618, 804)


# ---------------------------------------------------------------- the fog

def band(y, left, right):
    """As old scrolls paint it: a strip with round ends."""
    round_end = f'a{THICK / 2} {THICK / 2} 0 0 1 0'
    return f'M{left} {y - THICK}H{right}{round_end} {THICK}H{left}{round_end} {-THICK}Z'


def sheet(fill, bands):
    return together(''.join(inlay(band(*place), fill) for place in bands), 'sheet')


def gilded(number):
    """What looks up to the light has its colour; the farther away, the less."""
    edges, drawing = ''.join(band(*place) for place in BANKS[number][1]), ''
    for part, colour in zip((1.5, 1.1, .7), GOLDEN):
        reach = part * (400 - 60 * number)
        lit = inside(inlay(edges, colour), box(LAMP[0] - reach, 400, 2 * reach, 600), f'edge-{number}-{part}')
        drawing += put(lit, 0, -6)
    return drawing


def shine():
    """The light sinks into the farthest sheet."""
    drawing = ''.join(disc(LAMP[0], 500, wide, 'hinote', opacity=.2, height=wide * .3) for wide in (460, 330, 200))
    return inside(drawing, ''.join(band(*place) for place in BANKS[0][1]), 'shine')


def night():
    drawing = inlay(box(0, 0, 1280, 1100), '#0d1b3c')
    for y, fill, start in ((170, '#11234a', 0), (330, '#162c58', 160)):
        drawing += wave_sheet(y, fill, 620, 46, start, bottom=1100)
    return drawing


def before_the_light():
    return in_light(night() + sheet('#2c4a73', WISPS) + ''.join(sheet(*bank) for bank in BANKS), (.5, .6, .72))


def lit():
    drawing = night() + lamp_light(scale=1.2) + tower() + sheet('#2c4a73', WISPS)
    for number, bank in enumerate(BANKS):
        drawing += gilded(number) + sheet(*bank) + (shine() + beams() if number == 0 else '')
    return drawing


# ---------------------------------------------------------------- the boat

def lantern():
    """It hangs from a hook in the rail."""
    drawing = thread('M0 0V-128C0 -158 46 -158 46 -132V-118', '#7a4d2c', 8)
    drawing += paper(box(-13, -2, 26, 16), '#7a4d2c', 'thin')
    drawing += paper('26,-104! 36,-118! 56,-118! 66,-104!', 'sumi', 'thin')
    drawing += paper(box(28, -104, 36, 48), 'hinote', 'thin') + inlay(box(39, -96, 14, 34), '#fffbe8')
    return drawing + inlay(box(24, -56, 44, 9), 'sumi')


def mended_oar():
    """It broke in the storm, and is tied twice. Nobody knows where to row."""
    blade = paper('-250,-14! -400,-38 -500,-28 -500,28 -400,38 -250,14!', '#c08a52', None)
    drawing = together(thread('M-260 0H700', '#a87540', 20) + blade, 'sheet')
    drawing += paper(box(-20, -17, 150, 34), '#8f6540', 'thin')
    return drawing + ''.join(thread(f'M{x} -20L{x + 7} 20', 'kinari', 5) for x in (-4, 8, 98, 110))


def oar_in_its_place():
    """Above the window of words, so that one sees that this is a boat."""
    pins = ''.join(paper(box(x, -34, 12, 44), '#7a4d2c', 'thin') for x in (-38, 26))
    return pins + put(mended_oar(), -50, 34, .72, 150)


def side():
    inner = inlay(PLANKS, '#4a3333')
    for seam in (130, 240, 360, 500, 660):
        inner += put(thread(RAIL.replace('!', ''), '#6b4836', 4), 0, seam)
    inner += glow(*FLAME, 520, 'hinote', 1.5)
    hull = RAIL + ' 1320,1740! -40,1740!'
    rail = paper(hull, '#8b8784', 'deep') + inside(glow(*FLAME, 420, 'hinote', 2.4), hull, 'rail')
    return rail + inside(inner, PLANKS, 'planks') + put(oar_in_its_place(), *THOLE)


def from_the_boat(sea, near='#466f8d'):
    """The nearest fog comes aboard."""
    return sea() + glow(*FLAME, 170, 'akari', 1.4) + side() + put(lantern(), *HOOK) + sheet(near, ABOARD)
