"""Three windows that are still lit, seen from her desk; on the sill lie the three letters, each below its light."""
from items import envelopes
from kit import arch, box, circle, disc, glow, inlay, inside, paper, polygon, put, thread, together
from places.glasshouse import leaf
from places.shop_front import mender_at_the_bench
from things.clockwork import clock_dial
from things.lights import beam, lighthouse
from things.scenery import glitter, near_sides, stars, wave_sheet

TOWER, SHOP, GLASS = (446, 566), (654, 622), (862, 588)     # where each house stands
SILL = 800
SHADOW = '#5b4a3c'


def sky():
    drawing = inlay(box(0, 0, 1280, 900), '#101b42')
    for y, fill, start in ((250, '#15254f', 60), (400, '#1b3160', 320), (520, '#223d70', 140)):
        drawing += wave_sheet(y, fill, 640, 46, start, bottom=900)
    return drawing + stars(12, 90, 300, 40, 1000, 500)


def island():
    """Three hills, so that nobody has to look at his neighbour's window."""
    drawing = paper('230,640! 330,584 420,560 520,580 610,650 700,700! 230,760!', '#16284f', 'thin')
    drawing += paper('700,700! 760,626 850,584 930,590 1010,640 1080,700! 1080,760! 700,760!', '#16284f', 'thin')
    return drawing


def near_hill():
    return paper('470,720! 540,654 620,618 700,620 780,664 850,720! 850,780! 470,780!', '#12214a', 'thin')


def tower():
    """His lamp, and below it the window behind which he walks up and down."""
    light = beam(-560, 92, -14, .2) + beam(640, 100, -26, .2)
    drawing = lighthouse(0, 0, 1.72, light, wall='#c9d3dc', stripe='#3a6a96', iron='#2a3c6c')
    pane = arch(-21, -198, 42, 78)
    drawing += glow(0, -156, 120, 'akari', 1.8) + paper(arch(-26, -203, 52, 86), '#1b2a55', 'thin') + inlay(pane, 'hinote')
    him = inlay('-8,-158 -11,-172 -3,-182 8,-180 11,-168 6,-156! 17,-146 20,-118! -20,-118! -17,-144 -5,-152!', SHADOW)
    return drawing + inside(him + thread('M9 -168L15 -146', SHADOW, 6), pane, 'lit-tower')


def shop():
    """Its round window is a dial. All of its clocks are right about one thing: it is late."""
    drawing = paper(box(-74, -106, 148, 120), '#4a3a5c', 'thin')
    drawing += paper(box(50, -168, 20, 60), '#2c2348', 'thin')
    drawing += paper(polygon((-94, -100), (0, -182), (94, -100), (78, -92), (-78, -92)), '#2c2348', 'thin')
    drawing += glow(0, -58, 130, 'akari', 1.8) + disc(0, -58, 47, '#8a5a35', 'thin')
    drawing += clock_dial(0, -58, 42, 10, 10, '#ffe9b0', 'akari', '#c9822f')
    return drawing + inside(put(mender_at_the_bench(), 12, -20, .14), circle(0, -58, 39), 'lit-shop')


def glasshouse():
    """Nobody ties forty-two pots to bed without a lamp."""
    hull = 'M-92 10V-60A92 92 0 0 1 92 -60V10Z'
    drawing = glow(0, -62, 170, '#d9e08a', 1.6) + paper(hull, '#e3dc8e', 'thin') + disc(0, -70, 52, '#fff3b8')
    plants = ''
    for x, turn, size in ((-64, -16, 1), (-44, 14, .8), (50, -18, .9), (72, 12, 1.1), (-80, -34, .7)):
        plants += put(leaf(74, 30, '#5f8a4e', '#48733f'), x, 12, size, turn)
    him = ''.join(disc(x, y, 11, SHADOW) for x, y in ((-16, -64), (-12, -78), (0, -86), (13, -80), (18, -66), (12, -56)))
    him += disc(1, -64, 16, SHADOW) + inlay('-8,-50! 10,-50! 34,-34 40,20! -40,20! -32,-34', SHADOW)
    drawing += inside(him + plants, hull, 'lit-glass')
    bars = thread('M-92 -60H92M-46 10V-138M46 10V-138M0 10V-152', '#f4f0d8', 4)
    return drawing + together(bars + thread(hull, '#f4f0d8', 7), 'thin')


def sea():
    """Each light has its own way across the water."""
    drawing = ''
    for row, fill in enumerate(('#24508a', '#1d4273', '#17355f')):
        drawing += wave_sheet(706 + row * 34, fill, 150, 13, row * 44, bottom=1300)
        for x, colour in ((TOWER[0], 'hinote'), (SHOP[0], 'akari'), (GLASS[0], '#dfe08e')):
            drawing += glitter(x, 720 + row * 34, (92 - row * 14,), 30, colour, .8)
    return drawing


def window():
    """The frame is the archive's; between its posts everybody has a pane of his own."""
    panes = ''.join(box(x, 96, 196, SILL - 96) for x in (348, 558, 768))
    return paper(box(-20, -20, 1320, SILL + 40) + panes, '#142149', 'deep') + thread(panes, '#3a5c93', 3, .9)


def sill():
    drawing = paper(box(-20, SILL, 1320, 940), '#7c4f31', 'deep') + inlay(box(-20, SILL, 1320, 12), '#a8703f')
    return drawing + thread(''.join(f'M-20 {y}H1300' for y in (960, 1120, 1290, 1470)), '#6b4329', 6)


def letters():
    drawing = ''
    for draw, x, y, turn in ((lambda: envelopes.scorched(False), 360, 808, -2), (envelopes.ticking, 562, 802, 1),
                             (envelopes.sprouting, 774, 752, 2)):
        drawing += put(draw(), x, y, .3, turn)
    return drawing


def by_night():
    drawing = sky() + put(tower(), *TOWER) + island() + put(glasshouse(), *GLASS) + near_hill() + put(shop(), *SHOP)
    return drawing + sea() + window() + sill() + letters() + near_sides()
