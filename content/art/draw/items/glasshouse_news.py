"""What happens in the glasshouse: too much water, no more thread; and how the lemon tree went to the sea."""
import random

from items.three_buds import gloved
from kit import disc, flat, paper, put, thread
from places.glasshouse import DARK, GREEN, leaf_fan, tied_bud, watering_can
from stills.doorway import clay_pot
from stills.lemon_at_sea import cart, violet


def heap_of_thread():
    """Nine years, of forty-two pots."""
    chance, curls = random.Random(5), ''
    heap = '30,262! 66,206 130,190 160,132 214,116 250,58 300,70 330,116 392,134 424,190 492,208 530,262! 280,276'
    drawing = paper(heap, '#8c352f', 'sheet')
    for fill, count in (('#a8433a', 12), ('beni', 16), ('#dd7a69', 6)):
        for _ in range(count):
            x = min(max(chance.gauss(280, 96), 96), 464)
            y = 236 - chance.uniform(0, max(4, 168 - abs(x - 280) * .86))
            curls += put(thread('-46,8 -20,-22 16,-18 36,4 10,20 -16,6 4,-10 52,-14', fill, 7), x, y,
                         chance.uniform(.8, 1.15), chance.uniform(-50, 50))
    ways = '60,250 20,268 -4,252', '500,246 540,266 566,250', '250,70 232,34 262,22'
    ends = ''.join(thread(way, 'beni', 5.5) for way in ways)
    return put(drawing + ends + curls, 16, 16)


def watered_too_long():
    """Whoever holds the can is laughing, and looks elsewhere."""
    plant = leaf_fan(9, 76, 150, 54, GREEN, DARK)
    for x, y, turn in ((-70, -86, -30), (0, -126, 4), (66, -90, 28)):
        plant += tied_bud(x, y, turn, 1.3)
    puddle = disc(0, 4, 190, '#8fc0d4', height=17) + disc(-30, 0, 120, '#c9e4ec', height=7)
    over = '-112,-186! 112,-186! 114,-130 100,-96 92,-60 84,-10 60,-6 62,-70 40,-104 10,-112 -14,-90 -20,-30 -44,-4 ' \
           '-74,-8 -66,-80 -90,-112 -112,-130'
    pot = puddle + put(plant, 0, -150) + clay_pot(210, 170, '#b5603f', '#c97350')
    gleam = 'M-92 -168H70M-86 -140V-116M86 -140L78 -60M-44 -90L-52 -30'
    pot += paper(over, '#8fc0d4', 'thin') + thread(gleam, '#e3f1f4', 6)
    rain = ''.join(thread([(448, 372 + step * 7), (470 + step * 9, 400), (452 + step * 20, 556)], '#b9dbe6', 5)
                   for step in range(-4, 5))
    can = put(watering_can(), 130, 360, 1.6, 45) + put(gloved({}), 74, 196, .86, -8)
    return put(pot, 450, 700, .86) + rain + can


def in_bloom():
    """Behind her back, with a small bang."""
    bang = ''.join(put(thread('M0 -76V-100', 'hinote', 6), 0, -100, 1, turn) for turn in (-72, -42, -14, 14, 42, 72))
    return put(flat(bang + violet() + put(clay_pot(126, 100, '#4d86a3', '#396f8d'), 0, 94)), 200, 330, 1.6)


def lemon_on_wheels():
    """It gets sick when somebody drives fast. The sand is far below one's eyes."""
    return put(flat(cart()), 320, 1004, 1.02)
