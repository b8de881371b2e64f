"""Below the great lens: whoever polishes there takes the small door for a wall."""
from kit import arch, box, disc, glow, inlay, inside, paper, put, thread
from places.lamp_room_by_day import SUNSET, clear, cloth
from things.fire import charred, flame
from things.lights import by_daylight
from things.scenery import near_sides

IRON, SEAM, EDGE = '#22386b', '#16264f', '#45608f'
DOOR = arch(528, 470, 224, 330)


def last_prisms():
    """Of the great lens, as it shines every night."""
    drawing = inlay(box(-20, -20, 1320, 320), '#b87a2c')
    for y, fill in ((40, '#ffe2a0'), (92, '#f6c468'), (144, '#ffe9b0'), (196, '#f9cf7c')):
        drawing += paper(f'-20,{y}! 640,{y + 26} 1300,{y}! 1300,{y + 38}! 640,{y + 64} -20,{y + 38}!', fill, 'thin')
    return drawing


def carriage():
    """The brass that carries the lens, the rollers on which it turns."""
    drawing = paper(box(-20, 252, 1320, 62), 'kohaku', 'sheet') + inlay(box(-20, 252, 1320, 8), 'akari')
    drawing += paper(box(-20, 314, 1320, 60), '#14224a', 'thin')
    return drawing + ''.join(disc(x, 344, 21, 'akari', 'thin') + disc(x, 344, 8, '#14224a') for x in range(46, 1280, 66))


def wall():
    drawing = paper(box(-20, 374, 1320, 1350), IRON, 'sheet')
    drawing += thread('M330 374V1704M950 374V1704M-20 876H1300', SEAM, 6)
    rivets = [(x, y) for x in (306, 354, 926, 974) for y in range(410, 1300, 78)]
    rivets += [(x, y) for x in range(400, 900, 78) for y in (852, 900)]
    return drawing + ''.join(disc(x, y, 7, EDGE, 'thin') for x, y in rivets)


def door():
    """Iron in iron. Only soot tells."""
    soot = inlay('540,500! 548,446 590,410 640,398 694,412 734,448 742,500! 700,462 640,450 580,462', '#2b1720', .3)
    leaf = paper(DOOR, '#1f3463', 'sheet') + thread(arch(542, 484, 196, 302), SEAM, 4)
    hinges = ''.join(paper(box(510, y, 54, 16), '#8a5a24', 'thin') + disc(520, y + 8, 4, 'hinote') for y in (596, 722))
    knob = paper(box(704, 646, 14, 52), '#8a5a24', 'thin') + disc(711, 656, 13, 'akari', 'thin')
    return soot + leaf + hinges + knob


def shut():
    """By night one sees that it is warm."""
    drawing = last_prisms() + carriage() + wall() + thread(DOOR, 'akari', 8) + door()
    return drawing + glow(640, 640, 420, 'akari', 1.7) + near_sides()


def at_sunset():
    """Nobody has lit the lamp yet."""
    drawing = clear(last_prisms(), SUNSET['glass']) + by_daylight(carriage() + wall() + door(), (104, 50, 36))
    return drawing + put(cloth(), 408, 286, 1.1) + near_sides(SUNSET['near'])


def burning():
    """What is behind the small door: no oil, but letters."""
    drawing = inlay(box(500, 440, 280, 380), '#5a1f1c') + disc(640, 730, 190, '#a8431f') + disc(640, 760, 130, '#d9762c')
    drawing += flame(576, 770, .9, -6) + flame(706, 770, .86, 5) + flame(640, 776, 1.24)
    for x, y, turn in ((520, 742, -7), (642, 750, 6), (580, 766, 2)):
        envelope = charred('0,0! 112,0! 112,70! 0,70!', step=(0, -7)) + thread('M2 2L56 40L110 2', 'crease', 3)
        drawing += put(envelope, x, y, 1, turn)
    return inside(drawing, DOOR, 'hearth')


def opened():
    """By night, and it is the fire that lights the iron."""
    leaf = 'M372 822V584A72 126 0 0 1 516 572V800Z'
    drawing = last_prisms() + carriage() + wall() + glow(640, 660, 420, 'akari', 1.2)
    drawing += paper(arch(514, 456, 252, 356), '#8a5a24', 'sheet') + burning()
    drawing += paper(leaf, '#3a3560', 'sheet') + thread('M390 798V590A56 104 0 0 1 500 580V782Z', '#c9822f', 4)
    drawing += ''.join(paper(box(498, y, 34, 16), '#8a5a24', 'thin') for y in (606, 732))
    return drawing + near_sides()
