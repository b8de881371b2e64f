"""The postman's rowing boat, its bow to the right: 560 wide, its water line near (0, 0)."""
from kit import box, disc, glow, inlay, paper, put, thread, together
from people import postman
from things.letters import envelope
from things.small_people import reader_head


def passenger():
    """She sits in brown paper and string, with a stamp on the sleeve; she looks at the light."""
    drawing = put(reader_head(), 2, 34, .82, -4)
    drawing += paper('-66,20! -70,-40 -58,-100 -30,-134 10,-140 44,-118 62,-60 66,20!', '#cfa369', 'thin')
    drawing += inlay('-66,20! -70,-40 -58,-100 -30,-134! -44,-90 -50,-30 -46,20!', '#e6c491')
    drawing += thread('M2 -138C-8 -90 -8 -30 0 20M-66 -52C-20 -40 30 -40 64 -50', '#7a4d2c', 5)
    drawing += thread('M-4 -44C-26 -66 -34 -40 -4 -44C18 -66 30 -42 -4 -44L-16 -22M-4 -44L12 -24', '#7a4d2c', 4)
    drawing += paper(box(22, -104, 26, 30), 'shiro', 'thin') + inlay(box(26, -100, 18, 22), 'umi')
    return drawing + fragile_tag()


def fragile_tag():
    """A red slip with a broken glass, for those who can't read."""
    drawing = paper(box(-22, -15, 44, 62), 'beni', 'thin') + disc(0, -7, 4, '#7a4d2c')
    drawing += inlay('-12,4! -4,4! 0,12! 4,4! 12,4! 10,18 3,24! 3,36! 10,40! -10,40! -3,36! -3,24! -10,18', 'shiro')
    return put(drawing, -36, -92, .72, 9)


def rower():
    """The postman without his letter: his hands are on the oar."""
    arm = paper('352,640! 300,720 200,800! 226,880! 340,880 470,800!', postman.MIDDLE, 'sheet')
    lap = paper('400,700! 740,700! 760,1000! 300,1000! 330,860', postman.FAR, 'thin')
    return lap + arm + postman.shoulder_cape() + postman.head()


def hull():
    drawing = paper('-270,-62! -150,-34 0,-26 150,-40 290,-104! 262,-20 190,46! -190,46! -246,4', '#2b5a86', 'sheet')
    drawing += inlay('-270,-62! -150,-34 0,-26 150,-40 290,-104! 284,-84! 150,-18 0,-4 -150,-12 -264,-40!', 'shiro')
    return drawing + thread('-256,-8 -120,14 0,20 130,10 270,-34', '#1d4268', 4)


def bow_lantern():
    drawing = thread('M262 -92V-190C262 -206 296 -206 296 -190V-176', '#7a4d2c', 7)
    drawing += paper(box(280, -176, 32, 8), 'sumi', 'thin') + paper(box(283, -168, 26, 38), 'hinote', 'thin')
    return drawing + inlay(box(291, -162, 10, 28), '#fffbe8') + inlay(box(280, -130, 32, 7), 'sumi')


def crate():
    """It stands where she sat, and is full."""
    drawing = ''
    for x, y, turn, fill in ((-44, -74, -12, 'kasumi'), (30, -80, 9, 'kinari'), (-8, -82, -3, 'shiro'),
                             (52, -66, 16, 'shiro'), (-30, -62, 5, 'kinari'), (16, -64, -7, 'kasumi')):
        drawing += envelope(x, y, .84, turn, fill)
    drawing += paper('-78,-54! 78,-54! 72,24! -72,24!', '#a87540', 'thin')
    return drawing + inlay('-78,-54! 78,-54! 77,-44! -77,-44!', '#d9a864') + thread('M-75 -18H75', '#7a4d2c', 4)


def lamp_glow(reach=130, strength=1.3):
    return glow(296, -148, reach, 'akari', strength)


def boat(load=passenger):
    drawing = lamp_glow() + put(rower(), -40, -268, .24)
    drawing += put(load(), -130, -30, 1.06)
    drawing += envelope(192, -62, .9, -14) + envelope(150, -56, .9, 10, 'kasumi')
    oar = thread('M26 -70L-76 112', '#a87540', 10) + paper('-66,88! -112,166 -94,178 -50,104!', '#c08a52', 'thin')
    return drawing + hull() + together(oar, 'thin') + bow_lantern()


def canvas():
    """Whoever sees it from the shore can't know whether somebody lies below."""
    drawing = paper('-206,-30! -196,-76 -150,-108 -96,-98 -54,-122 0,-104 46,-66 74,-14!', '#8ba3c0', 'thin')
    drawing += inlay('-206,-30! -196,-76 -150,-108 -96,-98! -132,-82 -160,-56 -166,-20!', '#c3d2dc')
    return drawing + thread('M-54 -118C-70 -84 -66 -50 -50 -16M0 -102C-4 -76 6 -44 24 -20', '#5f7ba3', 5)


def adrift():
    """Nobody rows."""
    return lamp_glow() + canvas() + hull() + bow_lantern()
