"""Her desk: what she sees when somebody wants a signature, the lamp's light and him behind it. And what she leaves."""
from items.keeper import key
from kit import box, circle, disc, flat, inlay, inside, paper, put, thread
from people import postman
from places import archive
from things.letters import addressed_letter, envelope

EDGE = 640


def wood():
    """The lamp stands on the left, outside the picture."""
    light = disc(400, 800, 560, '#a8703f', opacity=.32) + disc(400, 800, 380, '#a8703f', opacity=.4)
    drawing = paper(box(-20, EDGE, 1320, 1090), '#7c4f31', 'deep')
    drawing += thread(''.join(f'M-20 {y}H1300' for y in (762, 904, 1062, 1236, 1424)), '#6b4329', 6)
    return drawing + inside(light, box(-20, EDGE, 1320, 1090), 'wood') + inlay(box(-20, EDGE, 1320, 12), '#b97b45')


def with_her_keys():
    """The lighthouse can see them from its window."""
    sheet = inlay('540,890! 718,890! 732,924! 528,924!', 'shiro')
    keys = put(key(230, 34), -6, 8, 1, 84) + put(key(440, 62), 8, 0, 1, -86) + thread(circle(0, 4, 34), 'kohaku', 11)
    return archive.empty() + sheet + put(flat(keys), 590, 903, .34)


def for_a_signature():
    """He has put a receipt before her, and waits."""
    drawing = archive.by_night() + put(postman.figure(), 400, 78, .86) + wood()
    drawing += put(envelope(0, 0, 1.1, -14, 'kasumi', 'umi', 'sheet'), 402, 1190)
    return drawing + put(addressed_letter(0, 0, 1.1, 12, 'kinari', 'beni', 'sheet'), 900, 1196)
