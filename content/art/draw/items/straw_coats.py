"""Winter in the glasshouse: everybody has a coat, one has his, and one is left over."""
import math

from items.three_buds import OLD, golden_bud, knot
from items.writing import written
from kit import box, disc, flat, inlay, paper, polygon, put, thread
from people.fuki import JACKET, JACKET_DARK, JACKET_LIGHT, LEAF, LEAF_DARK, LEAF_LIGHT
from people.wardrobe import STRAW, STRAW_DARK, STRAW_LIGHT, lines
from places.glasshouse import DARK, GREEN, LIGHT, PALE, leaf, leaf_fan


def coat():
    """Straw with a white belt, 250 high; its neck is at (0, 0)."""
    drawing = paper('-58,0! 58,0! 92,120 124,230! 96,218 84,244! 54,224 36,252! 4,228 -22,252! -48,224 -76,244! '
                    '-92,218 -124,230! -92,120', STRAW, 'sheet')
    drawing += lines([(-44 + 22 * i, 8, -96 + 48 * i, 216) for i in range(5)], STRAW_DARK, 4, .7)
    drawing += paper('-84,84! 84,84! 90,110! -90,110!', 'shiro', 'thin')
    return drawing + thread('M-10 97l-26 40M-10 97l8 44', 'shiro', 5)


def hat():
    """It stands on (0, 0)."""
    drawing = paper('0,-118! 46,-58 104,-4! 42,16 -42,16 -104,-4! -46,-58', STRAW_LIGHT, 'sheet')
    ways = [(0, -106, -80 + 40 * i, 11 * math.sin(math.pi * (i + .4) / 4.8)) for i in range(5)]
    return drawing + lines(ways, STRAW_DARK, 3.4, .7)


def socks():
    """A pot has no feet. He has measured them anyway."""
    drawing = ''
    for side, fill in ((1, '#b06a85'), (-1, '#c47f98')):
        foot = '-24,0! 24,0! 24,44 60,52 78,70 70,90! -20,90! -28,60'
        sock = paper(foot, fill, 'thin') + paper(box(-30, -8, 60, 24), 'shiro', 'thin')
        drawing += put(sock + thread('M-20 34H22M-20 54H30', 'shiro', 5, .8), side * 42, 0, .9, 0, side < 0)
    return drawing


def dressed(plant, feet=None):
    """A pot without socks stands on its own clay."""
    clay = paper(polygon((-86, 180), (86, 180), (74, 282), (-74, 282)), '#b5603f', 'thin')
    return put(plant, 0, 14) + (feet or clay) + coat()


def everybody():
    """One coat, one hat, one pair of socks."""
    tall = leaf_fan(5, 30, 290, 46, PALE, LIGHT)
    round_one = leaf_fan(9, 84, 150, 54, GREEN, DARK)
    drawing = put(dressed(tall), 118, 290, .94)
    drawing += put(dressed(leaf_fan(5, 56, 210, 70, LIGHT, GREEN), put(socks(), 0, 226)), 496, 276, .94)
    return flat(drawing + put(dressed(round_one) + put(hat(), 0, -112, 1.15, -5), 306, 330, 1.04))


# ---------------------------------------------------------------- the one for whom no straw was left

def sleeve(turn):
    """Much too long for a pot. (0, 0) is the shoulder."""
    drawing = paper('-34,-6! 40,-14! 74,120 84,250! 6,262! -14,130', JACKET, 'sheet')
    drawing += inlay('30,-10! 40,-14! 74,120 84,250! 56,254! 52,130', JACKET_DARK)
    return put(drawing + paper('2,238! 84,226! 88,256! 6,268!', JACKET_LIGHT, 'thin'), 0, 0, 1, turn)


def in_his_jacket():
    """Green, with long sleeves. Somebody else is without it."""
    drawing = ''
    for length, turn, light, dark in ((190, -62, LEAF, LEAF_DARK), (190, 62, LEAF_DARK, JACKET),
                                      (170, -34, LEAF_LIGHT, LEAF), (170, 36, LEAF, LEAF_DARK)):
        drawing += put(leaf(length, 62, light, dark, 'thin'), 0, 20, 1, turn)
    for x, y, turn in ((-96, -128, -8), (96, -128, 8), (0, -146, 0)):
        drawing += thread([(0, 20), (x * .7, y * .4), (x, y)], LEAF_DARK, 11)
        drawing += put(golden_bud(knot(*OLD)), x, y, .78, turn)
    drawing += put(sleeve(-20), -100, 40, mirror=True) + put(sleeve(-20), 100, 40)
    body = '-120,30! -64,4! 64,4! 120,30! 136,170 128,300! -128,300! -136,170'
    drawing += paper(body, JACKET, 'sheet') + inlay('64,4! 120,30! 136,170 128,300! -60,300! -20,160', JACKET_DARK)
    drawing += paper('-76,2! -40,-8! 4,84! -16,120!', JACKET_LIGHT, 'thin')
    drawing += paper('76,2! 40,-8! -30,130 -92,238! -44,238! 26,130', JACKET_LIGHT, 'thin')
    drawing += paper('-130,236! 130,236! 131,264! -131,264!', 'kohaku', 'thin')
    pot = paper(polygon((-108, 298), (108, 298), (92, 356), (-92, 356)), '#b5603f', 'thin')
    return put(flat(pot + drawing), 300, 284, 1.02)


# ---------------------------------------------------------------- number forty-three

def left_over():
    """On the back of a chair, with a name tag; one must know whose writing it is to read it."""
    wood, dark = '#a8743f', '#8a5a3a'
    drawing = thread('M96 500V150Q96 60 230 60Q364 60 364 150V500', dark, 26) + inlay(box(92, 168, 276, 26), wood)
    shoulders = paper('120,120! 340,120! 400,190 420,300! 380,290 350,322! 230,300 110,322! 80,290 40,300! 60,190',
                      STRAW, 'sheet')
    shoulders += lines([(162 + 34 * i, 130, 92 + 69 * i, 296) for i in range(5)], STRAW_DARK, 4, .7)
    drawing += put(coat(), 230, 128, 1.5) + shoulders + thread('M150 124Q230 158 310 124', STRAW_LIGHT, 16)
    tag = paper('-62,0! 62,0! 62,132! 0,160! -62,132!', 'shiro', 'sheet') + disc(0, 18, 7, 'kohaku')
    tag += written(12, -44, 74, 88, 34) + written(5, -36, 112, 60, 22)
    return put(flat(drawing) + thread('M316 150L330 214', '#caa25a', 5) + put(tag, 332, 210, 1, 5), 10, -30)
