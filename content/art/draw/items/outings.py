"""What the clock mender meets when he closes his shop: bread, cake, melons, and a man like a clock hand."""
from kit import box, disc, inlay, inside, paper, put, thread, together
from people.person import GLOVE, GLOVE_FOLD, glove_resting
from places.clock_workshop import pendulum_clock
from stills import not_yet, paper_gangway
from things.scenery import wave_sheet
from things.words import column


def palm(glove='#98abb3', fold='#5c6d8c', sleeve='#4b5374', lining='#5c6d8c'):
    """The postman's, stretched out at us before an evening sky. It stops everybody."""
    hand = glove_resting('').replace(GLOVE, glove).replace(GLOVE_FOLD, fold)
    cuff = paper('-96,330! -78,296 0,284 78,296 96,330! 74,372 0,386 -74,372', sleeve, 'deep')
    cuff += inlay('-78,332! -62,312 0,302 62,312 78,332! 60,356 0,366 -60,356', lining)
    return put(cuff + put(hand, 0, 334, 2.9, -90), 190, 10, .9)


def palm_of_toki():
    """He has learnt it."""
    return palm(GLOVE, GLOVE_FOLD, '#dfcfaf', '#fbf3e2')


# ---------------------------------------------------------------- the day on which all clocks were right

def auditor():
    """On the pier; he looks up to the harbour clock."""
    return put(paper_gangway.auditor(), 552, 494, .86, -9)


def receipt():
    """It says that one has received it."""
    drawing = paper('0,20! 90,0 180,20! 186,230 176,460! 90,470 4,456! -4,230', '#fffaf0', 'sheet')
    drawing += inlay('0,20! 90,0 180,20! 180,62! 90,42 0,62!', '#e4d5b6') + column(118, 118, '受領書の受領書', 44)
    return put(drawing + thread('M44 90V330', '#a9977a', 2.8) + put(paper_gangway.seal(0, 0), 46, 396, 1.3), 16, 8, .85)


def two_rolls():
    """Thrown from a boat, still warm, and three minutes too dark."""
    drawing = ''
    for x, y, size, turn in ((118, 108, 1.12, -12), (212, 112, .86, 14)):
        roll = paper('-64,20 -58,-24 0,-46 58,-24 64,20 0,40', '#b9743a', 'sheet')
        roll += inlay('-56,-6 -44,-30 0,-44 44,-30 56,-6 0,-18', '#4a2b22')
        roll += thread('M-22 -34L-8 -8M8 -36L22 -10', '#d99a4e', 6)
        drawing += put(roll, x, y, size, turn)
    bag = '36,130! 62,142! 88,128! 116,142! 144,128! 172,142! 200,128! 228,142! 256,130! 280,140! 266,286! 54,286!'
    drawing += paper(bag, '#b58a58', 'sheet')
    return drawing + inlay('200,128! 228,142! 256,130! 280,140! 266,286! 214,286!', '#96703f')


# ---------------------------------------------------------------- the day that there wasn't

def cake():
    """For breakfast. Somebody has begun."""
    drawing = disc(160, 196, 150, 'shiro', 'sheet', height=44) + disc(160, 192, 126, 'kinari', height=34)
    side = 'M50 96V172A110 34 0 0 0 270 172V96Z'
    drawing += paper(side, '#f1d9a4', 'sheet') + inside(inlay(box(40, 136, 240, 14), '#c8574a'), side, 'cake')
    drawing += disc(160, 96, 110, '#fffaf0', 'thin', height=34)
    drawing += inlay('160,96! 214,126! 214,202! 160,172!', '#fbe9c4')
    drawing += inlay('160,96! 270,96! 262,112 240,120 214,126!', 'kinari')
    drawing += inlay('160,96! 270,96! 270,172! 160,172!', '#ecd095') + inlay(box(160, 134, 110, 12), '#c8574a')
    drawing += inlay('160,172! 270,172! 250,190 214,202!', 'kinari')
    for x, y in ((76, 92), (110, 76), (156, 70), (204, 76), (92, 112), (130, 122)):
        drawing += disc(x, y, 12, '#c8574a', 'thin') + thread(f'M{x} {y - 10}l5 -8', '#6f9a6a', 4)
    return drawing


# ---------------------------------------------------------------- summer evenings

def on_the_sand(drawing):
    """So low that it stands on the beach, and whoever stands behind it is seen above it."""
    return put(drawing, 5, 480)


def bench():
    """Its end is worn hollow."""
    drawing = ''.join(paper(box(x, 138, 26, 106), '#6b422f', 'sheet') for x in (70, 500))
    plank = '0,100! 360,100! 400,103 440,122 486,129 530,122 566,103 590,100! 610,100! 610,148! 0,148!'
    return on_the_sand(drawing + paper(plank, '#a06a44', 'thin') + thread('0,138! 610,138!', '#7d5038', 4))


def melon_slice(place):
    """One of three, for two. The sweetest one, 2, stands on the end."""
    x, y, size, turn = ((100, 38, .66, -4), (246, 40, .66, 3), (486, 62, .7, 0))[place]
    return on_the_sand(put(put(not_yet.slice_of_melon(), -690, -168), x, y, size, turn))


def ants():
    """They queue, and behave."""
    body = ''.join(disc(along, 0, size, 'sumi') for along, size in ((-7, 4), (0, 3.2), (7, 4.6)))
    return on_the_sand(''.join(put(body, x, 96) for x in range(18, 426, 34)))


def vine():
    """From a seed that somebody dropped, up the leg of the bench."""
    drawing = thread('470,246 506,236 538,222 520,196 492,184 504,166 536,156', '#3f7f55', 6)
    for x, y, size, turn in ((538, 222, .42, 70), (494, 184, .38, -60), (536, 156, .34, 40)):
        drawing += put(not_yet.melon_leaf(), x, y, size, turn)
    return on_the_sand(drawing)


def small_melon():
    """It would fit into a waistcoat pocket. A leaf hides half of it."""
    return on_the_sand(not_yet.melon(428, 218, 26) + put(not_yet.melon_leaf(), 492, 240, .44, -72))


def fishing():
    """A clock that pulls up its line at seven."""
    view = box(282, 96, 300, 300)
    yard = inlay(view, '#e9bf93') + wave_sheet(214, '#7f9f84', 260, 18, 30, 270, 600, 420)
    stones = disc(432, 300, 96, '#8b8fa8', 'thin', height=28) + inlay(box(336, 300, 192, 130), '#8b8fa8')
    stones += thread('M336 336H528M336 372H528M384 312V336M456 316V336M420 336V372M492 336V372', '#6a6e8c', 4)
    yard += stones + disc(432, 298, 76, '#1b2440', height=20)
    drawing = inside(yard, view, 'yard') + together(thread(view, '#57351f', 16), 'thin')
    drawing += paper(box(264, 392, 336, 22), '#8a5a35', 'sheet')
    drawing += put(pendulum_clock('#2f5d7d', 'shiro', 9, (6, 22)), 122, 80)
    line = thread('M140 172L300 236L432 190V300', '#fff3cc', 4)
    drawing += together(line, 'thin') + disc(432, 190, 9, 'kohaku', 'thin') + thread('M432 96V186', '#57351f', 6)
    return put(drawing, 0, 0, .88)


# ---------------------------------------------------------------- the last night of the year

def four_bowls():
    """Or three and a half: somebody has run with them."""
    drawing = disc(160, 160, 150, 'akari', 'sheet') + disc(160, 160, 145, '#481a28')
    for x, y, full in ((160, 74, 37), (246, 160, 37), (160, 246, 37), (74, 160, 24)):
        noodles = thread('M-28 -5q7 -9 14 0t14 0t14 0t14 0M-26 8q7 -9 13 0t13 0t13 0t13 0', '#f0dcae', 7)
        drawing += disc(x, y, 46, '#1b1734') + disc(x, y, 41, '#7a2f34') + disc(x, y, full, '#b8722f')
        drawing += put(noodles, x, y, full / 37)
    return put(drawing + thread('60,176 38,186 24,214 6,216', '#f0dcae', 7), 12, 4, .82)
