"""Every drawing that becomes an SVG file: its path in the package, and the function that draws it."""
from functools import partial

from effects import EFFECTS, SCRAPS, scrap
from interface.parts import all_parts, part_file
from kit import document, picture
from masks import MASKS
from people import postman
from people.face import FEELINGS
from people.person import figure
from people.portraits import PARTNERS, card, icon, thumb
from places import archive, clock_workshop, glasshouse, harbour, lamp_room, storm_sea
from stills import burning_letter, paper_boat, stopped_clock, story_cover, title

PLACES = {
    'archive-night': archive.by_night, 'archive-day': archive.by_day, 'harbour-dawn': harbour.harbour,
    'lamp-room': lamp_room.lamp_room, 'clock-workshop': clock_workshop.workshop, 'glasshouse': glasshouse.glasshouse,
    'storm-sea': storm_sea.storm,
}
# The program looks for the partners' icons by number.
ICONS = {'fuki': 'chara_icon_001', 'shirube': 'chara_icon_003', 'toki': 'chara_icon_005'}
STILLS = {
    # name: (function, width, height)
    'title': (title.title, 1280, 2272), 'story-cover': (story_cover.cover, 640, 1136),
    'burning-letter': (burning_letter.scene, 960, 1704), 'stopped-clock': (stopped_clock.scene, 960, 1704),
    'paper-boat': (paper_boat.scene, 1704, 960),
}


def place(name):
    return picture(1280, 1704, PLACES[name]())


def still(name):
    draw, width, height = STILLS[name]
    return picture(width, height, draw())


def person(name):
    return document(1000, 1600, postman.figure() if name == 'postman' else figure(PARTNERS[name]))


def people_files():
    files = {f'people/{name}': partial(person, name) for name in (*PARTNERS, 'postman')}
    for name, partner in PARTNERS.items():
        files[f'people/{name}-thumb'] = partial(thumb, partner)
        files[f'people/icons/{ICONS[name]}'] = partial(icon, partner)
        files.update({f'people/cards/{name}-{face.lower()}': partial(card, partner, face) for face in FEELINGS})
    return files


def all_files():
    return {
        **people_files(),
        **{f'places/{name}': partial(place, name) for name in PLACES},
        **{f'stills/{name}': partial(still, name) for name in STILLS},
        **{f'interface/{name}': partial(part_file, part) for name, part in all_parts().items()},
        **{f'effects/{name}': partial(scrap, name) for name in SCRAPS},
        **{f'effects/{name}': draw for name, draw in EFFECTS.items()},
        **{f'masks/mask-{name}': draw for name, draw in MASKS.items()},
    }
