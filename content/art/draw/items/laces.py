"""Her shoe, from above, as she sees it when she has knelt down: how long does it take to tie a lace?"""
from kit import disc, inlay, paper, put, thread, together

LEATHER, LIGHT, DARK, LACE = '#8f5a3a', '#b37a50', '#5d3829', '#fbf3e2'
HOLES = -92, -40, 12, 64


def shoe():
    """Its toe points away from her, 520 long; the knot is at (0, 92)."""
    sole = ('0,-262 76,-246 122,-176 128,-60 108,50 112,180 84,250 0,268 -84,250 -112,180 -108,50 -128,-60 -122,-176 '
            '-76,-246')
    upper = ('0,-250 70,-234 112,-170 116,-60 98,50 100,176 76,236 0,252 -76,236 -100,176 -98,50 -116,-60 -112,-170 '
             '-70,-234')
    drawing = paper(sole, DARK, 'deep') + paper(upper, LEATHER, 'thin')
    drawing += inlay('0,-250 -70,-234 -112,-170 -116,-60 -98,50! -84,40 -98,-70 -90,-160 -50,-216', LIGHT)
    drawing += paper('0,118 60,132 70,180 48,224 0,234 -48,224 -70,180 -60,132', '#2f5f86', 'thin')
    drawing += paper('-40,-116! 0,-130 40,-116! 50,60 46,150! 0,162 -46,150! -50,60', '#a56b46', 'thin')
    for side in (-1, 1):
        flap = f'{side * 34},-122! {side * 82},-100 {side * 94},40 {side * 88},132! {side * 44},128! {side * 28},0'
        drawing += paper(flap, LEATHER, 'thin') + ''.join(disc(side * 54, y, 6.5, 'akari') for y in HOLES)
    crossed = ''.join(f'M-54 {y}L54 {y + 52}M54 {y}L-54 {y + 52}' for y in HOLES[:-1])
    return drawing + together(thread('M-54 -92H54' + crossed, LACE, 9), 'thin')


def bow():
    """Two loops and two ends, lying across."""
    drawing = thread('0,0 -60,-44 -118,-30 -112,22 -56,24 0,0', LACE, 10)
    drawing += thread('0,0 60,-44 118,-30 112,22 56,24 0,0', LACE, 10)
    drawing += thread('0,0 -36,44 -78,84', LACE, 9) + thread('0,0 40,48 74,92', LACE, 9)
    return together(drawing + disc(0, 0, 15, '#e6d8ba'), 'thin')


def knotted(turn):
    ends = together(thread('M-54 64L0 92M54 64L0 92', LACE, 9), 'thin')
    return on_the_shoe(ends + put(bow(), 0, 92, 1, turn))


def on_the_shoe(drawing):
    """A lace is a picture of its own; it lies over that of the shoe."""
    return put(drawing, 160, 246, .88)


def alone():
    return on_the_shoe(shoe())


def undone():
    ends = thread('-54,64 -96,104 -70,150 -128,196 -150,250', LACE, 9)
    return on_the_shoe(together(ends + thread('54,64 104,92 92,146 140,176 132,236', LACE, 9), 'thin'))


def upright():
    """She has tied it herself."""
    return knotted(86)


def level():
    """Ninety degrees better."""
    return knotted(0)
