"""Small scenes beside and amid the ways of generated stages. Each tells something, and no landscape has them all.

A part is "model right away turn", in metres and degrees as the stage's camera sees it; an effect may stand for a model. A
scale follows the name behind a star, a height behind a hat. Without a turn it faces the camera; turns run clockwise.
"""
from collections import Counter
from dataclasses import dataclass


@dataclass
class Piece:
    place: str
    radius: float
    parts: str


def amid(radius, parts):
    return Piece('AmidWay', radius, parts)


def underfoot(radius, parts):
    return Piece('Underfoot', radius, parts)


def beside(radius, parts):
    return Piece('BesideWay', radius, parts)


PIECES = {
    # What the sea brings.
    'lost_letters': underfoot(1.3, 'letters 0 0.2 10; letters*0.8 0.2 -0.7 70'),
    'drifting_post': underfoot(1.2, 'puddle*0.8^0.03 0 0 30; turning_letters*0.5^0.06 0 0; tuft_0 1.1 0.3'),
    'holed_boat': amid(
        1.7,
        'boat_holed -0.6 0.5 55; barrel 1 1.1; driftwood*0.8 -1.1 -0.9 20; letters*0.5 0.9 -0.9; item_MATERIAL_Rope*1.5 1.3 -0.3',
    ),
    'saved_starfish': underfoot(0.9, 'life_ring*1.3 0 0; starfish*1.8^0.05 0 0; shell*1.3 0.7 -0.5; shell -0.8 0.5'),
    'shell_arrow': underfoot(
        1.2,
        'shell 0 -0.95; shell 0 -0.6; shell 0 -0.25; shell 0 0.1; shell*1.2 0 0.4; shell -0.35 0.1; shell 0.35 0.1; '
        'shell -0.7 -0.2; shell 0.7 -0.2; shell*1.4 -0.2 0.9 40; shell*1.2 0.2 1 100; shell 0 0.8 200',
    ),
    'gull_on_guard': amid(1.3, 'crate*1.1 0.5 0.5 20; gull^0.75 0.5 0.5 -20; mail_sacks*0.5 -0.7 0.3 30; letters*0.5 -0.4 -0.9'),
    'hen_in_charge': amid(
        1.3,
        'crate -0.6 0.4 15; hen*1.2^0.7 -0.6 0.4 -25; eggs*0.3 0.7 -0.2; letters*0.5 -0.2 -0.9; item_FOOD_Berries*1.3 0.9 0.7',
    ),
    'forgotten_eggs': amid(1, 'eggs*0.7^0.08 0 0; driftwood*0.5 0.9 -0.5 60'),
    # Somebody was here before.
    'cold_grill': amid(
        1.7,
        'barbecue 0.6 0.7 -20; stump*0.8 -1.1 0.5; stump*0.7 -0.4 -1.1; stump*0.8 1.3 -0.7; '
        'item_FOOD_GrilledFish*1.4^0.44 -0.4 -1.1 30',
    ),
    'left_fire': amid(
        1.7,
        'building_t1_campfire_1*0.9 -0.6 0.6; stump*0.8 0.9 0.7; item_FOOD_JungleStew*1.3^0.48 0.9 0.7; '
        'driftwood*0.7 0.8 -0.8 70; item_BACK_Backpack*1.4 -1.1 -0.8 30',
    ),
    'open_pen': amid(
        1.7, 'building_t1_cage_1*0.9 -0.5 0.5 15; item_FOOD_Berries*1.4 1.2 0.6; item_MATERIAL_Rope*1.6 1 -0.8; tuft_0 -0.9 -1.1'
    ),
    'claimed_land': amid(1.3, 'cairn -0.5 0.4; card 0.7 0.1 -15; item_MATERIAL_Pickaxe*1.5 0.4 -0.8 60; pebbles_beach -0.8 -0.6'),
    'leaf_roof': beside(1.4, 'building_t1_shelter_1 0 0; crate*0.8 1.2 -0.6 30; torch -1.2 -0.5'),
    'bench': amid(
        1.5,
        'bench -0.5 0.5 25; parcel*0.9^0.4 -0.8 0.4 30; stump*0.6 1 0.1; shell*1.2^0.36 1 0.1; '
        'item_BACK_Backpack*1.3 0.4 -0.7 20; flowers_white -1.2 -0.6',
    ),
    'laid_table': amid(
        1.4,
        'stump*1.3 0.3 0.4; toadstools*1.3 -0.7 0.4; toadstools*1.3 1.2 0.1; shell*1.2^0.76 0.3 0.4; '
        'item_FOOD_Berries*1.2 -0.5 -0.8',
    ),
    'fed_totem': amid(
        1.5,
        'totem 0.6 0.6 25; shell*1.4 -0.3 0; item_FOOD_Banana*1.5 0.2 -0.7 30; item_FOOD_Coconut*1.4 -0.9 -0.5; '
        'flowers_red -0.9 0.8',
    ),
    'scarecrow': amid(
        1.8,
        'building_t1_field_2*0.9 -0.4 0.4 15; barrel*0.8 1.4 0.6; item_FOOD_Berries*1.5 1.2 -0.6; '
        'item_MATERIAL_Herb*1.5 -0.8 -1.3',
    ),
    'mossy_log': amid(
        1.4,
        'hollow_log*1.2 -0.4 0.4 30; toadstools 0.9 0.1; toadstools*0.7 0.5 -0.9; fern_0*0.6 -1 -0.5; '
        'item_FOOD_Coconut*1.2 0.1 -0.5',
    ),
    'two_signs': amid(
        1.3, 'signpost -0.6 0.5 -25; signpost*0.9 0.7 0.2 50; item_BACK_LeafBag*1.5 -0.1 -0.6 20; letters*0.4 0.6 -1'
    ),
    'lone_mailbox': amid(
        1.4,
        'mailbox*1.1 0.6 0.4 -20; stump*0.7 -0.6 0.5; parcel*0.7^0.42 -0.6 0.5 20; letters*0.5 -0.2 -0.7; '
        'mail_sacks*0.4 0.9 -0.8 20',
    ),
    'eaten_picnic': underfoot(
        1.1, 'blanket*0.8^0.02 0 0 15; bottle*1.3^0.05 0.4 0.3; item_FOOD_Coconut*1.2^0.05 -0.4 0.1; shell*1.1^0.05 0 -0.4'
    ),
    'no_idea': underfoot(
        1.1,
        'item_MATERIAL_Plank*2.2 -0.1 0.2 25; item_MATERIAL_Plank*2.2 0.3 0 70; hammer*1.6 -0.6 -0.5 40; '
        'item_MATERIAL_Nails*1.5 0.5 -0.6',
    ),
    'polite_call': underfoot(
        1.2, 'driftwood*0.6 -0.8 0 90; driftwood*0.4 -0.45 0; driftwood*0.6 -0.1 0 90; driftwood*0.6 0.6 0 90; shell*1.2 0.9 -0.6'
    ),
    'long_tuesday': underfoot(
        1.2,
        'item_MATERIAL_Stone*0.8 -1 0; item_MATERIAL_Stone*1.1 -0.65 0 50; item_MATERIAL_Stone*1.4 -0.2 0 100; '
        'item_MATERIAL_Stone*1.7 0.35 0 150; item_MATERIAL_Stone*2.1 1 0 20',
    ),
    'stone_clock': underfoot(
        1.2,
        'item_MATERIAL_Stone*1.2 0 1; item_MATERIAL_Stone 0.7 0.7 40; item_MATERIAL_Stone*1.2 1 0 80; '
        'item_MATERIAL_Stone 0.7 -0.7; item_MATERIAL_Stone*1.2 0 -1 120; item_MATERIAL_Stone -0.7 -0.7 60; '
        'item_MATERIAL_Stone*1.2 -1 0 20; item_MATERIAL_Stone -0.7 0.7 90; driftwood*0.42 0 0.3 90; driftwood*0.3 0.2 -0.05 30',
    ),
    'good_listener': underfoot(
        1.1,
        'item_FOOD_Coconut*1.3 -0.4 0.5; item_FOOD_Coconut*1.3 0.4 0.5 60; shell -0.75 -0.2 -50; shell -0.4 -0.5 -25; '
        'shell 0 -0.6; shell 0.4 -0.5 25; shell 0.75 -0.2 50',
    ),
    'starfish_game': underfoot(
        1.2,
        'driftwood*0.9 -0.3 0 90; driftwood*0.9 0.3 0 90; driftwood*0.9 0 0.3; driftwood*0.9 0 -0.3; starfish*1.8 -0.6 0.6; '
        'starfish*1.8 0 0 40; starfish*1.8 0.6 -0.6 70; shell*1.1 0.6 0.6; shell*1.1 -0.6 -0.6',
    ),
    'coconut_birthday': underfoot(
        1.1,
        'candles*0.7 0 0.5; item_FOOD_Coconut*1.7 0 -0.1; parcel*0.7 0.7 -0.1 25; flowers_red*0.8 -0.7 0; letters*0.3 0.1 -0.8',
    ),
    # The Tilton Company.
    'plane_tail': amid(1.8, 'plane_tail -0.4 0.4 35; plane_bits*0.7 0.8 -0.8; bunker_drum*0.8 1.3 0.7; fern_0*0.6 -1.3 -0.7'),
    'full_cart': amid(
        1.7,
        'rails -0.5 0.4 60; ore_cart^0.1 -0.5 0.4 60; item_MATERIAL_Pickaxe*1.7 0.9 0.2 40; boulder_mountain*0.3 1.2 0.9; '
        'pebbles_mountain*1.2 0.6 -0.9',
    ),
    'big_leaf': beside(1.5, 'giant_leaf 0 -0.6 0; crate*0.9 0.2 0.4 30; toadstools 1 -0.8'),
    'front_seat': amid(
        1.6, 'television_snow -0.2 0.9 20; deck_chair -0.8 -0.8 195; deck_chair 0.7 -0.7 160; item_FOOD_Berries*1.2 0 -1.1'
    ),
    'lost_wing': amid(
        1.9, 'wing*0.8 -0.2 0.6 25; plane_bits*0.8 0.9 -0.7 50; item_REPAIR_Toolbox*1.5 -0.7 -0.7 20; tuft_dry -1.3 -0.2'
    ),
    'parasol': amid(
        1.4, 'building_t1_watersupply_1 0.5 0.4; deck_chair -0.8 0 40; shell*1.3 -0.2 -0.9; item_FOOD_Coconut*1.3 0.7 -0.8'
    ),
    'spotlight': amid(
        1.4,
        'spotlight -0.6 0.5 30; bunker_crate 0.7 0.5 20; lantern^0.8 0.7 0.5; cable*0.7 -0.4 -0.8 30; '
        'item_REPAIR_Toolbox*1.4 0.8 -0.6 20',
    ),
    'fire_drill': amid(
        1.5, 'notice_board -0.4 0.6 20; barrel*0.8 1.1 0.3; bunker_drum*0.7 0.6 -0.5; item_MATERIAL_Cloth*1.5 -0.7 -0.6 20'
    ),
    'dry_pool': amid(1.7, 'pool*0.5^0.03 0 0 20; parcel 1.4 -0.9 30; life_ring -1.3 -0.9'),
    'end_of_the_line': amid(
        1.5, 'rails_buffer -0.4 0.4 70; signpost*0.8 1 0.6 -20; item_BACK_Backpack*1.4 0.7 -0.6 30; pebbles_mountain -0.9 -0.9'
    ),
    'outdoor_radio': amid(1.5, 'radio_set -0.4 0.5 20; cable*0.8 -0.9 -0.8 30; deck_chair 1 -0.2 60; bottle*1.3 0.5 -0.9'),
    'idle_drone': amid(
        1.3, 'drone^0.34 -0.4 0.4 20; parcel 0.9 0.2 30; parcel_open*0.8 0.2 -0.8; item_REPAIR_Toolbox*1.4 -0.9 -0.6 30'
    ),
    'short_fuse': amid(1.4, 'dynamite -0.6 0.5 20; plunger 0.9 0 -20; cable*0.6 0.1 -0.7; card 0.6 0.9 -10'),
    # Much older.
    'twin_cairns': amid(
        1.5,
        'cairn -0.8 0.6; cairn*0.7 0.8 0.1 60; item_MATERIAL_Stone*1.6 0 -0.7; item_MATERIAL_Stone*1.4 -0.5 -0.9; '
        'pebbles_mountain 1 -0.9',
    ),
    'short_book': underfoot(
        1,
        'item_MATERIAL_RuneShard*1.8 -0.3 0.3 20; item_MATERIAL_RuneShard*1.5 0.4 0.2 -25; '
        'item_MATERIAL_RuneShard*1.6 0 -0.5 10; item_MATERIAL_Stone*1.3 0.6 -0.5',
    ),
    'stone_wolf': amid(
        1.4, 'wolf_head 0.5 0.5 25; item_PET_FOOD_Nibbles*1.6 -0.4 -0.2; bones*0.35 -0.6 -0.9 40; flowers_white*0.9 -0.8 0.6'
    ),
    'half_temple': amid(
        1.9, 'ruin_column -1 0.7; ruin_column_broken 0.8 0.4; ruin_paving*0.7 -0.1 -0.7 20; candles*0.9 1 -0.9'
    ),
    'four_suns': beside(1.5, 'sun_slab 0 0; flowers_pink -0.8 -1; flowers_white 0.6 -1.1'),
    'fresh_flower': amid(
        1.3, 'ruin_obelisk 0.5 0.5; candles -0.3 0; flowers_red*0.9 0.1 -0.7; flowers_white*0.9 -0.8 0.6; pebbles_ruins -0.8 -0.7'
    ),
    'stone_hound': beside(1.3, 'stone_hound 0 0; fern_0*0.6 1 -0.6; tuft_1 -0.9 -0.7'),
    'tidy_bones': amid(
        1.6, 'bones -0.3 0.3 60; card 0.9 0.2 -15; sieve*0.8 1 1; item_MATERIAL_Pickaxe*1.5 0.3 -0.9 50; tuft_dry -1.1 -0.8'
    ),
    # Signs of a life that went on.
    'gull_dinner': amid(
        1.3,
        'gull 0.5 0.5 45; gull*0.8 1.1 -0.1 80; blanket*0.5 -0.3 -0.3 30; item_MATERIAL_RawFish*1.4^0.03 -0.3 -0.3 40; '
        'barrel*0.8 -0.8 0.8',
    ),
    'sorting_office': amid(
        1.7, 'building_t1_workbench_1*0.9 -0.3 0.6 15; mail_sacks*0.6 1.2 0 20; letters*0.7 0 -0.9; crate*0.7 -1.3 -0.4 20'
    ),
    'closed_stall': amid(1.6, 'stall*0.9 0 0.3; crate*0.7 1.3 -0.6 20; barrel*0.7 -1.3 -0.5; shell*1.2 0.2 -1.1'),
    'at_anchor': amid(
        1.6, 'boat*0.9 -0.5 0.5 55; anchor*0.55 1.1 -0.1 -40; item_MATERIAL_Rope*1.5 0.3 -0.7 20; shell*1.2 -1 -0.9'
    ),
    'roped_off': amid(1.5, 'site*0.9 0 0.1; crate*0.8 1.2 -0.7 20; barrel*0.7 -1.2 -0.6'),
    'hen_house': amid(1.5, 'fence*0.8 0 0.9; building_t1_field_1*0.8 0 -0.1; hen 1.1 -0.7 -40; eggs*0.3 -1.1 -0.7'),
    'old_well': amid(1.4, 'building_t1_premiumwatersupply_1*0.8 0 0.2; barrel*0.7 1.1 -0.4; stump*0.7 -1 -0.6; tuft_0 0.3 -1'),
    'platform': amid(1.8, 'platform*0.7 0 0.2; mail_sacks*0.5 1.2 -0.9; parcel -1.1 -0.8 30'),
    'light_sleeper': amid(1.5, 'cot*0.8 -0.4 0.2 15; spotlight*0.9 1.1 0.2 55; bunker_drum*0.7 1 -0.8; letters*0.5 -0.4 -1'),
    'lone_fence': amid(1.5, 'wire_gate*0.8 -0.1 0.2; bunker_crate*0.8 1.1 -0.5 30; bunker_drum*0.8 -1.2 -0.4; tuft_dry 0.3 -0.7'),
    'stone_audience': amid(
        1.7, 'ruin_stairs*0.8 0.6 0.5 40; ruin_head*0.45 -1.1 0.8 -15; ruin_head*0.4 -1.2 -0.1 -25; ruin_head*0.45 -0.7 -1 -35'
    ),
    'totem_meeting': amid(1.5, 'totem*0.8 -1 0.2 -25; totem*0.95 0 0.6; totem*0.7 1 0.2 25; stump*0.8 0 -0.7'),
    'mushroom_ring': underfoot(
        1.4,
        'toadstools*1.2 0 1.1; toadstools 1 0.4; toadstools*1.3 0.7 -0.8; toadstools -0.6 -0.9; toadstools*1.2 -1 0.3; '
        'letters*0.5 0 0',
    ),
    'dry_bridge': amid(1.7, 'bridge*0.75 0 0.2 15; signpost*0.8 1.4 -0.6; tuft_1 -1.2 -0.8; flowers_white*0.8 0.2 -0.9'),
    'plane_nose': amid(1.5, 'plane_nose*0.75 0 0.3 30; parcel_open 1 -0.6; parcel -1 -0.6 30; letters*0.6 0.1 -1'),
    'barrel_band': amid(
        1.3, 'barrel*0.55 -1 -0.2; barrel*0.75 -0.5 0.2; barrel*0.95 0.1 0.4; barrel*1.15 0.9 0.3; driftwood*0.35 0 -0.7 40'
    ),
    'clean_bowl': amid(1.5, 'building_t1_cage_3*0.85 0 0.2; stump*0.7 1.3 -0.6; bones*0.35 -0.9 -0.9 30'),
    'kept_flame': amid(
        1.2,
        'ruin_brazier 0 0.3; flame*0.8^1.2 0 0.3; ruin_column_broken*0.6 1 0.1; ruin_paving*0.5 0 -0.6 20; '
        'flowers_white*0.8 -0.9 -0.3',
    ),
    # What the mountain leaves over.
    'last_tree': amid(1.2, 'dead_tree_0*0.7 0 0.2; boulder_volcano*0.4 0.9 -0.4; pebbles_volcano -0.7 -0.6'),
    'hot_mail': amid(0.9, 'mail_sacks*0.7 0 0.1; smoke^0.6 0 0.1; letters*0.6 0.3 -0.7; pebbles_volcano*0.8 -0.7 -0.3'),
    'warm_stone': amid(
        1.2,
        'ruin_obelisk*0.9 0 0.4; ruin_brazier*0.8 0.9 -0.4; flame*0.7^1 0.9 -0.4; boulder_volcano*0.5 -0.8 -0.2; '
        'smoke^0.3 -0.8 -0.2',
    ),
    # Under a roof.
    'old_soup': amid(1.4, 'kitchen 0 0.3; kitchen_clutter*0.9 0.2 -0.7'),
    'humming_set': amid(0.9, 'television_snow 0 0.3; spark^1.62 0 0.5; bunker_crate*0.8 0.7 -0.5 20'),
    'locker': amid(0.9, 'bunker_lockers 0 0.2; parcel 0.4 -0.5 20'),
    'dry_generator': amid(1.2, 'bunker_generator 0 0.2; bunker_drum 1 -0.1; cable*0.8 -0.5 -0.6'),
    'late_parcels': amid(
        1, 'parcel*1.3 -0.4 0.2 15; parcel^0.5 -0.4 0.2 40; parcel*1.2 0.4 0 -20; parcel_open 0.2 -0.8; letters*0.5 -0.5 -0.6'
    ),
    'parcel_line': amid(
        1.9,
        'belt*0.95 -0.95 0; belt*0.95 0.95 0; parcel*1.2^0.48 -1 0 20; parcel*1.1^0.48 0.1 0.1 -15; parcel_open^0.48 1.1 0 10; '
        'parcel 0.6 -1.3 40; letters*0.5 -0.8 -1.3',
    ),
    'full_store': amid(
        1.6,
        'bunker_crate*1.3 -0.6 0.5 10; bunker_crate*1.3 0.6 0.5 -8; bunker_crate*1.1^1.04 -0.1 0.5 30; bunker_drum -0.9 -0.6; '
        'bunker_drum 0 -0.6; mail_sacks*0.5 1 -0.6',
    ),
    'staff_camp': amid(
        1.8,
        'cot*0.9 -0.9 0.6 20; building_t1_campfire_1*0.8 0.7 0; stump*0.7 1.4 -0.9; crate*0.7 -0.7 -1 30; '
        'toadstools*0.9 -1.4 -0.4',
    ),
    'calm_console': amid(0.9, 'bunker_console 0 0.2; bunker_drum*0.8 0.8 -0.3'),
}

# At the bends of the way, each once in a stage.
LANDMARKS = {
    'other_wreck': beside(2.4, 'wreck*1.2 0 0 20; crate*0.9 1.9 -1.2 30; barrel -2 -1.1; letters*0.8 0.6 -1.8'),
    'unfinished_raft': amid(1.5, 'raft*1.15 0 0.2 30; crate 1.2 -0.8 15; driftwood*0.7 -0.9 -1 100'),
    'sea_freight': beside(2.3, 'container*0.8 0 0.2 25; parcel 1.7 -1.2 40; parcel_open 1.1 -1.6; driftwood -1.5 -1.2 20'),
    'stilt_hut': beside(1.9, 'hut 0 0.2; torch 1.7 -0.7; crate*0.8 -1.6 -0.8 30; life_ring^0.1 -1 -1.3'),
    'giant_ribs': beside(2.2, 'bones*2.3 0 0.2 65; boulder_beach*0.5 1.6 -1.1; tuft_dry*1.3 -1.4 -1.1'),
    'hollow_giant': beside(2.4, 'hollow_tree*0.75 0 0.4; toadstools*1.5 -1.2 -1.1; toadstools 1.5 -1.2; fern_0*0.7 2 -0.6'),
    'root_arch': beside(2.4, 'giant_root*0.7 0 0 10; toadstools*1.4 1.2 -1; fern_0*0.7 -1.8 -0.8'),
    'grounded_plane': beside(2.4, 'plane_wrecked*0.8 0 0 20; plane_bits*0.8 1.7 -1.3'),
    'held_breath': beside(1.9, 'ruin_head*2 0 0.2 -8; flowers_white*1.2 1.5 -0.9; fern_0*0.7 -1.5 -0.8; flowers_red 0.7 -1.3'),
    'lone_gate': beside(
        2.1, 'ruin_arch*1.2 0 0.3; ruin_paving*0.8 0 -0.7 10; ruin_column_broken*0.9 -2 -0.4; flowers_white 1.8 -0.5'
    ),
    'leaning_stones': beside(
        2, 'ruin_obelisk*1.15 0 1; ruin_column*0.9 -1.5 0.2; ruin_column_broken 1.5 0.3; ruin_brazier*0.9 0 -0.8'
    ),
    'stone_servant': beside(
        1.8,
        'warden_kneeling*1.5 0 0.2 -10; ruin_brazier*0.8 1.5 -0.7; ruin_brazier*0.8 -1.5 -0.7; flame*0.7^1.1 1.5 -0.7; '
        'flame*0.7^1.1 -1.5 -0.7',
    ),
    'open_house': beside(2.3, 'house_ruined*0.95 0 0; crate*0.9 1.9 -1.2 20; barrel*0.9 -1.9 -1.1'),
    'expedition': beside(2, 'building_t1_expeditioncamp_1*1.2 0 0; cairn*0.7 1.6 -0.8'),
    'tea_tent': beside(2, 'work_tent 0 0; crate 1.7 -0.8 20; barrel*0.9 -1.7 -0.7'),
    'helicopter': beside(2.4, 'helicopter*0.9 0 0 60; bunker_drum 1.6 -1.2; bunker_crate 0.9 -1.7 20'),
    'two_hands': amid(1.5, 'gate_slab_volcano 0 0.2; torch -1.4 -0.1; torch 1.4 -0.1'),
    'parked_freight': amid(
        2.4, 'container*0.75 0 0.4 20; parcel*1.3 1.2 -1.2 30; bunker_drum -1.3 -1; bunker_drum*0.9 -0.6 -1.3'
    ),
    'stuck_press': amid(1.9, 'crusher*0.8 0 0.4 15; bunker_crate*0.8 1.3 -0.7 25; cable*0.8 -1 -0.9 20; parcel_open 0.2 -1.2'),
    'smoking_rock': beside(
        2.1, 'cliff_volcano*0.7 0 0.3; rocks_volcano*0.8 1.3 -0.8; smoke^1.4 0 0.3; pebbles_volcano*1.2 -1.2 -0.9'
    ),
}

# What fits into each landscape, landmarks first.
COLLECTIONS = {
    'shore': 'other_wreck unfinished_raft sea_freight stilt_hut giant_ribs lost_letters holed_boat saved_starfish '
    'gull_on_guard cold_grill claimed_land leaf_roof mossy_log two_signs fed_totem tidy_bones laid_table hen_in_charge '
    'left_fire dry_pool forgotten_eggs gull_dinner sorting_office closed_stall at_anchor roped_off totem_meeting barrel_band '
    'bench lone_mailbox parasol outdoor_radio front_seat platform clean_bowl hen_house open_pen lone_fence plane_nose old_well '
    'shell_arrow eaten_picnic no_idea polite_call starfish_game good_listener',
    'grove': 'held_breath lone_gate stilt_hut hollow_giant bench laid_table fed_totem scarecrow mossy_log two_signs '
    'leaf_roof lost_letters gull_on_guard claimed_land cold_grill hen_in_charge left_fire open_pen closed_stall roped_off '
    'hen_house totem_meeting dry_bridge old_well sorting_office mushroom_ring stone_audience clean_bowl fresh_flower '
    'stone_hound lone_mailbox outdoor_radio shell_arrow eaten_picnic no_idea short_book '
    'good_listener coconut_birthday long_tuesday',
    'delta': 'other_wreck root_arch grounded_plane giant_ribs unfinished_raft sea_freight held_breath drifting_post '
    'holed_boat big_leaf plane_tail mossy_log saved_starfish cold_grill lost_letters gull_on_guard fed_totem two_signs '
    'claimed_land tidy_bones full_cart laid_table hen_in_charge dry_pool forgotten_eggs gull_dinner mushroom_ring plane_nose '
    'barrel_band totem_meeting at_anchor sorting_office parasol front_seat stone_hound light_sleeper shell_arrow no_idea '
    'polite_call starfish_game good_listener',
    'jungle': 'hollow_giant held_breath grounded_plane root_arch tea_tent lone_gate open_house drifting_post plane_tail '
    'full_cart big_leaf mossy_log fed_totem laid_table lost_letters bench leaf_roof two_signs scarecrow lone_mailbox left_fire '
    'open_pen outdoor_radio end_of_the_line hen_house platform totem_meeting mushroom_ring dry_bridge plane_nose stone_audience '
    'roped_off cold_grill claimed_land tidy_bones forgotten_eggs sorting_office closed_stall clean_bowl lost_wing front_seat '
    'stone_hound fresh_flower hen_in_charge light_sleeper old_well eaten_picnic no_idea short_book '
    'polite_call stone_clock coconut_birthday',
    'highland': 'expedition open_house leaning_stones tea_tent held_breath twin_cairns stone_wolf two_signs lone_mailbox '
    'bench full_cart lost_letters mossy_log cold_grill fresh_flower lost_wing left_fire outdoor_radio end_of_the_line old_well '
    'platform dry_bridge clean_bowl lone_fence stone_audience kept_flame claimed_land tidy_bones light_sleeper eaten_picnic '
    'no_idea short_book polite_call stone_clock long_tuesday coconut_birthday',
    'ruins': 'lone_gate stone_servant held_breath leaning_stones expedition half_temple four_suns fresh_flower stone_hound '
    'lone_mailbox laid_table lost_letters stone_wolf twin_cairns fed_totem bench left_fire open_pen forgotten_eggs old_well '
    'stone_audience kept_flame dry_bridge clean_bowl mushroom_ring plane_nose no_idea short_book '
    'stone_clock long_tuesday coconut_birthday',
    'dunes': 'grounded_plane helicopter giant_ribs lone_gate tea_tent stone_servant front_seat lost_wing tidy_bones '
    'twin_cairns lone_mailbox holed_boat lost_letters plane_tail full_cart two_signs claimed_land half_temple end_of_the_line '
    'four_suns short_fuse forgotten_eggs old_well platform lone_fence plane_nose stone_audience at_anchor outdoor_radio parasol '
    'cold_grill light_sleeper barrel_band clean_bowl roped_off fire_drill shell_arrow no_idea short_book '
    'polite_call stone_clock long_tuesday good_listener',
    'volcano': 'smoking_rock stone_servant two_hands giant_ribs leaning_stones grounded_plane last_tree tidy_bones '
    'twin_cairns kept_flame hot_mail stone_audience fire_drill spotlight short_fuse claimed_land warm_stone half_temple '
    'lost_letters full_cart end_of_the_line fresh_flower lone_fence lost_wing lone_mailbox light_sleeper two_signs '
    'outdoor_radio front_seat clean_bowl platform cold_grill barrel_band sorting_office roped_off no_idea short_book '
    'polite_call stone_clock long_tuesday coconut_birthday',
    'bunker': 'parked_freight stuck_press old_soup parcel_line humming_set full_store staff_camp dry_generator '
    'late_parcels calm_console idle_drone light_sleeper parasol front_seat locker hen_in_charge',
}

# The stages in the order of the story, by the numbers that the game knows them by.
ROUTE = (
    'shore 3 4 5; grove 6; shore 8; jungle 9 10; delta 11; jungle 12 13 34; highland 16; ruins 17; bunker 18; highland 19; '
    'dunes 22 23 24 25; volcano 28 29 35 31'
)
STAGES = {int(stage): land for land, *stages in map(str.split, ROUTE.split(';')) for stage in stages}

# What a stage gets: landmarks, flat pieces, which fit into the narrowest way, and others, as many as its ways have room for.
LANDMARKS_DEALT, FLAT_DEALT, OTHERS_DEALT = 4, 5, 8
OTHERS_IN = {'delta': 18, 'jungle': 15, 'ruins': 12, 'dunes': 11, 'volcano': 16, 'bunker': 14}

# In metres, where ways are so wide or winding that pieces must stand closer.
SPACINGS = {'delta': 13, 'dunes': 12, 'jungle': 13, 'ruins': 12, 'volcano': 12, 'bunker': 11}


def deal():
    """For each stage the pieces that have not come up for longest, so that one evening repeats as few jokes as it can. Those that
    fit elsewhere, too, are spared."""
    fits = Counter(piece for pieces in COLLECTIONS.values() for piece in pieces.split())
    last, hands = {}, {}
    for turn, (stage, land) in enumerate(STAGES.items()):
        waiting = sorted(COLLECTIONS[land].split(), key=lambda piece: (last.get(piece, -1), fits[piece]))
        landmarks = [piece for piece in waiting if piece in LANDMARKS]
        flat = [piece for piece in waiting if piece in PIECES and PIECES[piece].place == 'Underfoot']
        others = [piece for piece in waiting if piece not in landmarks + flat]
        hands[stage] = landmarks[:LANDMARKS_DEALT] + flat[:FLAT_DEALT] + others[: OTHERS_IN.get(land, OTHERS_DEALT)]
        last |= dict.fromkeys(hands[stage], turn)
    return hands
