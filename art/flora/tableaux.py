"""Places where somebody has been. Each is told by things that lie around whoever walks through, at several depths.

A line is a piece, which finds its own footing near its place; what belongs together stands on one line. Its parts are written as
those of set pieces, and its middle is the first. Keep two metres around the tableau's own middle free.
"""

TABLEAUX = {
    # Palm Shore
    'picnic': """
        blanket 0.4 2.3 -12; item_FOOD_Cake*1.5^0.05 0.2 2.5; item_FOOD_Banana*1.4^0.05 0.9 2 40; item_FOOD_Coconut*1.3^0.05 -0.2 1.9
        building_t1_watersupply_1 -2.6 2.6
        deck_chair*1.1 2.8 1.7 50
        gull -1.9 -0.4 -60; item_FOOD_GrilledFish*1.3 -1.6 -0.7 40
        parcel_open 2.5 -1.2 30; item_FOOD_Coconut*1.3 1.7 -1.4
        life_ring*1.1 -3.2 -1.2 20
    """,
    'painters': """
        self_portrait*1.1 -2.4 1.7 -30; stump*0.7 -1.7 0.9; easel*0.9 -3.2 2.1 -40
        easel 0.3 3 -5; deck_chair 0.9 2.1 170
        easel*1.05 2.9 1.6 35; stump*0.7 2.3 0.8
        crate*0.8 -2.7 -1.1 25; item_CONSUMABLE_Antidote*1.3^0.56 -2.8 -1; bottle*1.2^0.56 -2.5 -1.2
        easel*0.9 2.6 -1.5 70
    """,
    'five_beds': """
        bedroll -2.5 2 -60; pillow^0.1 -3.1 2.35 -60
        building_t1_campfire_1*0.9 0.2 2.6
        bedroll 2.5 2.6 55
        bedroll 3 0.8 80
        bedroll -3 0.3 -85
        bedroll -2.3 -1.5 -110
        washing_line 1.2 4.3 8
        barrel*0.9 2.6 -1.2; bottle*1.3^0.72 2.6 -1.2; stump*0.7 1.9 -1.7
    """,
    'crab_museum': """
        stump*0.9 -2.6 1.6; shell*2^0.54 -2.6 1.6 20; card*0.9 -2 1 20
        stump*0.9 -0.6 2.9; bottle*1.4^0.54 -0.6 2.9; card*0.9 0 2.3
        stump*0.9 1.7 2.6; item_FOOD_Coconut*1.6^0.54 1.7 2.6; card*0.9 2.2 2 -10
        life_ring*1.2 3 0.4; card*0.9 3.4 -0.2 -30
        item_MATERIAL_CrabShell*2.2 -2.4 -1.1 60; starfish*1.8 -1.8 -1.5; card*0.9 -1.5 -1.1 20
        fence*0.9 0.6 4 0
    """,
    'lifeguard': """
        crate*1.4 -1.5 2.7 10; deck_chair^0.96 -1.5 2.7 10
        life_ring*1.2 1.3 2.6; life_ring*1.2^0.2 1.3 2.6 30; life_ring*1.2^0.4 1.3 2.6 60
        flag*1.2 2.9 1.8; card 2.6 1.3 -20
        boat -3.2 0.6 60
        staff*0.9 2.3 -1.4; life_ring*1.1 2.8 -1.7
        gull -2.3 -1.5 -40
    """,
    'boatyard': """
        boat*1.1 -2.5 1.9 35; item_HANDS_Club -1.8 1.2 40
        raft*0.9 2.3 2.8 -20
        field_table 0.2 2.7 5; item_MATERIAL_Saw*1.5^0.64 0 2.7 60; item_MATERIAL_Nails*1.4^0.62 0.4 2.6
        item_MATERIAL_Plank*2.4 3 0.1 20; item_MATERIAL_Plank*2.4 2.8 0.4 60; item_MATERIAL_Plank*2.2^0.2 2.9 0.2 35
        item_MATERIAL_Rope*2 -2.7 -1.1; item_REPAIR_Toolbox*1.5 -2 -1.5 30
        barrel*0.8 2.2 -1.5; driftwood 2.7 -1.1 60
    """,
    'kitchen_garden': """
        hammock*0.95 0 3.9 5
        building_t1_field_1 -2.4 1.9 10
        building_t1_field_2 2.4 2.3 -10
        barrel*0.9 -2.9 -0.6; item_CONSUMABLE_Water45*1.3 -2.4 -1
        item_FOOD_Berries*1.5 2.6 -1; item_FOOD_Banana*1.5 2.2 -1.4 40; crate*0.7 3 -1.3 20
    """,
    'feast': """
        field_table*1.2 -0.8 2.8 0; item_FOOD_Cake*1.6^0.74 -1 2.8; item_FOOD_RoastMeat*1.5^0.74 -0.4 2.8 20
        field_table*1.2 1.6 2.8 0; item_FOOD_Berries*1.4^0.74 1.4 2.8; lantern*0.9^0.74 1.9 2.9
        stump*0.7 -2.6 2.3; stump*0.7 -2.9 1.5
        stump*0.7 3.2 2.2; lantern 3.4 1.5
        stump*0.7 -2.5 -0.9; item_FOOD_JungleStew*1.4^0.42 -2.5 -0.9
        torch*1.1 2.8 -0.8; barrel*0.8 2.3 -1.4
    """,
    'bottle_post': """
        field_table -2.1 2.2 -20; letters*0.25^0.63 -2.2 2.2 -20; lantern*0.8^0.62 -1.7 2.2; bottle*1.3^0.62 -2.5 2.3; bottle*1.3^0.62 -2.1 2.4; stump*0.65 -1.8 1.3
        bottle*1.5 0.2 2.6; bottle*1.5 0.7 2.7; bottle*1.5 1.2 2.8; bottle*1.5 0.4 3.1; bottle*1.5 0.9 3.2
        crate 2.7 1.9 -20; bottle*1.4^0.7 2.6 2; bottle*1.4^0.7 2.9 1.8
        crate*0.9 3.1 -0.4 10; item_CONSUMABLE_Antidote*1.4^0.63 3.1 -0.4
        letters*0.8 -2.4 -1 40
    """,
    'skittles': """
        bottle*1.7 -0.3 3.2; bottle*1.7 0.3 3.2; bottle*1.7 0 2.8; bottle*1.7 0.6 2.8; bottle*1.7 -0.6 2.9; gull -0.5 2.4 -50
        item_FOOD_Coconut*1.8 1.4 1.9
        bench -3 1.6 -60; item_FOOD_Banana*1.3^0.4 -3.2 1.4
        blackboard*0.8 2.9 2.2 30
        item_FOOD_Coconut*1.6 -2.3 -1.2; item_FOOD_Coconut*1.6 -1.8 -1.5; crate*0.7 -2.9 -1.4 20
        item_FOOD_Coconut*1.8 2.4 -0.9 50
    """,
    'raft_race': """
        raft*0.9 -2.4 2.5 25; card -1.5 1.6 15
        raft*0.9 0.6 3.4 5; card 1.2 2.4
        raft*0.9 3.2 1.6 -25; card 2.5 0.8 -15
        flag*1.2 -3.3 0.2; stump*0.7 -2.7 -0.2
        item_MATERIAL_Rope*1.8 2.6 -1.2; life_ring*1.1 3.1 -1.6
    """,
    'hen_parliament': """
        notice_board 0.2 3.3 0
        stump*0.8 -2.2 2; hen^0.47 -2.2 2 -30
        stump*0.8 2.4 1.9; hen^0.47 2.4 1.9 40
        stump*0.8 -3 0.2; eggs*0.35^0.47 -3 0.2
        stump*0.8 2.9 -0.3; letters*0.25^0.48 2.9 -0.3
        crate*0.8 -2 -1.7 15; item_FOOD_Berries*1.4^0.56 -2 -1.7
    """,
    'wedding': """
        ruin_arch*0.85 0 3.7; flowers_white*1.1 -0.8 3.1; flowers_red*1.1 0.9 3.1
        bench -2.4 1.9 210
        bench 2.4 1.9 150
        bench*0.95 -2.8 0.1 220; flowers_white*0.9 -1.9 -0.3
        field_table 3 -0.4 60; item_FOOD_Cake*1.9^0.62 3 -0.4
        flowers_red -2.1 -1.6; item_MATERIAL_Cloth*1.5 -1.6 -1.6 40
    """,
    # Mist Jungle
    'stargazers': """
        theodolite*1.3 0.3 2.9 160; field_table*0.9 1.4 3.1 -10; letters*0.25^0.57 1.4 3.1
        deck_chair*1.1 -2.3 2 -30
        deck_chair*1.1 3 1.3 50
        bedroll -2.9 0 -70; pillow^0.1 -3.55 0.25 -70
        lantern*1.2 2.6 -0.9; bottle*1.3 3 -1.1
    """,
    'toll': """
        gate*1.2 0 3.3; card*1.1 1.3 2.6 -10
        field_table -2.6 2 -30; item_CONSUMABLE_Shells*1.4^0.62 -2.8 2; item_CONSUMABLE_Logbook*1.3^0.62 -2.3 2.1 -30
        stump*0.75 -3.2 0.9
        signpost*1.1 3.1 0.9 -20
        barrel*0.8 2.8 -0.9; item_CONSUMABLE_Shells*1.6^0.62 2.8 -0.9; item_BACK_LeafBag*1.5 2.2 -1.3 30
    """,
    'quarry': """
        ore_cart^0.1 0 3.2 90; rails 0 3.2 90
        rocks_mountain*0.8 -2.6 2.2; item_MATERIAL_Pickaxe*1.8 -1.7 1.5 40
        field_table 2.7 2 30; item_MATERIAL_IronOre*1.3^0.62 2.5 2.1; item_MATERIAL_Stone*1.4^0.62 3 1.9; card*0.6^0.62 2.7 1.7 30
        item_MATERIAL_Stone*2 -3 0; item_MATERIAL_Stone*1.7 -2.5 -0.3; item_MATERIAL_Stone*2 -2.9 -0.6; card -2.1 -0.9 20
        bunker_drum*0.9 2.8 -0.8; lantern*0.9^0.8 2.8 -0.8
    """,
    'field_post': """
        field_table*1.25 -0.9 2.7 5; parcel*1.1^0.78 -1.3 2.7 10; letters*0.25^0.79 -0.6 2.7; lantern*0.8^0.78 -0.3 2.8
        crate*0.9 1.6 3 0; crate*0.9 2.3 3 4; crate*0.9^0.63 1.9 3 2; parcel^1.26 1.9 3 20
        mailbox*1.1 -3 1.5 -25
        mailbox*0.9 3.4 1.2 30
        mail_sacks*0.8 -2.7 -1.1 30
        parcel*1.2 2.5 -1 20; parcel 3.1 -1.2 60; letters*0.4 2.3 -1.7 20
    """,
    'jungle_school': """
        blackboard*1.15 0.2 3.3 0; crate*0.6 1.5 3 20; item_FOOD_Banana*1.3^0.42 1.5 3
        stump*0.7 -2.1 1.9; toadstools*0.9^0.41 -2.1 1.9
        stump*0.7 2.4 1.6; toadstools*0.9^0.41 2.4 1.6 40
        stump*0.7 -2.7 0.2; item_BACK_Backpack*1.3 -3.2 0.4 30
        stump*0.7 2.9 -0.5; toadstools*0.8^0.41 2.9 -0.5 80
        stump*0.7 -2 -1.6; item_FOOD_Coconut*1.3^0.41 -2 -1.6
    """,
    'mushroom_cook': """
        building_t1_campfire_1 -0.3 2.8; toadstools*1.2 -1.1 2.1
        field_table 2.2 2.2 20; item_MATERIAL_Mushroom*1.1^0.62 1.95 2.2; card*0.6^0.62 2.5 2.1 20
        bedroll -2.9 1.5 70
        card -2.3 -0.7 20; toadstools*1.6 -2.8 -1
        toadstools*1.5 2.9 -0.8; card 2.3 -1.2 -20
    """,
    'hangar_camp': """
        wing 0.2 3.2 8
        field_table -2.5 1.8 -30; item_REPAIR_Toolbox*1.4^0.62 -2.7 1.8 -30; item_MATERIAL_Saw*1.3^0.64 -2.2 1.9 80
        plane_bits*0.8 2.7 1.5 40
        bunker_drum -2.7 -0.8; bunker_drum*0.9 -2 -1.3
        lantern*1.2 2.3 -0.9; bedroll 3.1 -1.1 -70
    """,
    'dig': """
        dig -1.1 2.8 10
        dig*0.9 1.9 2.6 -5
        sieve -3.2 0.7 40
        field_table 3.2 0.4 50; bones*0.3^0.63 3.2 0.4 20; card*0.6^0.62 3.4 0.1 50
        staff*0.8 -2.4 -1.4; item_MATERIAL_Pickaxe*1.7 -1.9 -1.6 60
        crate*0.8 2.6 -1.4 20; item_FOOD_Cake*1.2^0.56 2.6 -1.4
    """,
    'frog_radio': """
        radio_set*0.9 -1.6 2.7 15
        hammock 1.8 2.9 -10
        spotlight*0.9 -3.1 0.8 -40; cable*0.8 -2.9 -0.1 60
        crate*0.8 2.9 0.7 20; lantern*0.9^0.56 2.9 0.7
        bottle*1.3 2.5 -1.3; bottle*1.3 2.8 -1.1; item_FOOD_JungleStew*1.3 2.3 -1.6
        bunker_drum*0.9 -2.4 -1.5
    """,
    'fish_market': """
        field_table*1.1 -0.4 2.9 5; item_FOOD_GrilledFish*1.4^0.68 -0.7 3 80; item_MATERIAL_RawFish*1.5^0.68 -0.1 2.9 70; item_MATERIAL_RawFish*1.5^0.68 -0.4 2.8 90
        gull 1.4 2.5 30
        gull*0.9 2.1 3 60
        boat*1.1 -3 1.5 40
        item_MATERIAL_FishingRod*1.5 3 0.4 30; barrel*0.8 3.2 0; item_MATERIAL_RawFish*1.5 2.4 -0.2 30
        gull*0.9 -2.4 -1.1 -50; item_MATERIAL_RawFish*1.3 -2 -1.4 20
    """,
    'survey': """
        theodolite*1.2 -1.9 1.8 200
        staff 0.2 3.3; card*0.9 0.7 2.9
        staff 2.9 2.2; card*0.9 3.3 1.7 -20
        field_table -3.1 -0.2 -60; blueprint^0.62 -3.1 -0.2 -60
        bunker_crate*0.9 2.6 -0.9 20; item_BACK_Backpack*1.3 2 -1.4 30
        staff*0.9 -2 -1.7
    """,
    'offerings': """
        ruin_head*1.1 0 3.3 5; candles -0.9 2.4; candles*0.9 0.9 2.4
        ruin_brazier -2.5 2.2; flame*0.8^1.2 -2.5 2.2
        ruin_brazier 2.5 2.2; flame*0.8^1.2 2.5 2.2
        item_FOOD_Banana*1.7 -2.5 0.2 30; flowers_red*1.1 -3 -0.2; candles*0.8 -2.9 0.7
        item_FOOD_Coconut*1.5 2.5 0 30; item_FOOD_Cake*1.5 3 -0.3; flowers_white*1.1 2.9 0.5
        ruin_column_broken*0.8 -2.5 -1.6 30
    """,
    'backpacks': """
        building_t1_shelter_2 -0.8 3.3 10; item_BACK_Backpack*1.6 -0.7 2.4 20; item_BACK_Backpack*1.6 -1.3 2.4 -10
        item_BACK_Backpack*1.6 2.2 2.3; item_BACK_Backpack*1.6 1.6 2.4 10; item_BACK_Backpack*1.6 2.8 2.2 -10
        building_t1_campfire_1*0.8 -3 0.8
        item_BACK_Backpack*1.6 2.8 -1.2 80; letters*0.4 2.5 -1.4
        crate*0.9 -2.4 -1.5 20; lantern^0.63 -2.4 -1.5
    """,
    'returns_desk': """
        field_table*1.25 0.2 2.9; parcel_open*0.7^0.78 0 2.9; card*0.7^0.78 0.7 2.9
        parcel*1.4 -2.2 2.4 10; parcel*1.3 -2.9 2.2 -20; parcel*1.2^0.55 -2.5 2.3 30
        parcel*1.4 2.5 2.2; parcel*1.3^0.55 2.5 2.2 30; parcel*1.1^1.05 2.5 2.2 60
        drone*0.9^0.31 3 0 40; parcel_open 2.6 -0.8 20
        parcel*1.3 -2.6 -0.4 30; parcel*1.3 -2.1 -1 50
    """,
    'cinema': """
        television_snow*1.3 0 3.5; crate*0.7 1.3 3.4 20
        bench -2.2 1.9 205
        bench 2.2 1.9 155
        bench*0.95 -2.9 -0.2 220
        deck_chair 2.9 -0.3 140; item_FOOD_Berries*1.4 2.4 -0.9
        parcel_open -2.2 -1.7 20
    """,
    'captains_table': """
        field_table*1.3 0 3; item_FOOD_Cake*1.5^0.8 -0.3 3; lantern*0.9^0.8 0.4 3
        barrel*0.8 -1.8 2.9; barrel*0.8 -2.3 2
        barrel*0.8 1.9 2.8; barrel*0.8 2.4 1.9
        crate 3.2 -0.2 -30; bottle*1.5^0.7 3.1 -0.2; bottle*1.5^0.7 3.4 -0.1; item_FOOD_RoastMeat*1.5 2.4 -0.5 40
        washing_line*0.9 -2.9 0 70
        life_ring*1.2 2.2 -1.6; letters*0.5 1.8 -1.8
    """,
    # Old Highlands
    'frozen_washing': """
        washing_line*1.15 0.2 3.4 5
        building_t1_shelter_2 -3 2.1 -30
        building_t1_campfire_1*0.9 2.7 1.6
        bedroll 3 -0.6 -70
        item_BACK_Backpack*1.4 -2.7 -0.7 30; barrel*0.8 -2.2 -1.3; lantern -2.8 -1.4
    """,
    'summit_book': """
        field_table -2.1 2.1 -25; item_CONSUMABLE_Logbook*1.6^0.62 -2.1 2.1 -25; lantern*0.8^0.62 -1.7 2
        cairn*1.2 0 3.3
        bench 2.5 2 40
        flag*1.1 -3.2 -0.4; pebbles_mountain*1.2 -2.8 -0.8
        flag 3.1 -0.6; item_BACK_Backpack*1.4 2.6 -1 30
        flag*0.9 -2 -1.8
    """,
    'stone_yard': """
        ruin_head -1.4 3 20; item_MATERIAL_Pickaxe*1.6 -0.6 2.4 50
        ruin_column*0.8 1.6 3.2
        field_table 3 1.5 40; blueprint^0.62 3 1.5; hammer*1.4^0.64 3.2 1.2 40
        ruin_head*0.6 -3 0.5 50; pebbles_ruins*1.3 -2.4 0.2
        ruin_column_broken*0.7 2.8 -0.9 20; pebbles_ruins*1.2 2.2 -1.4
        stump*0.7 -2.3 -1.6; item_FOOD_RoastMeat*1.4^0.42 -2.3 -1.6
    """,
    'stone_chess': """
        chess 0 2.9
        stump*0.8 -1.8 2.6
        stump*0.8 1.8 2.6; item_FOOD_Cake*1.3 2.4 2.2
        ruin_head*0.45 -2.7 -1.1 40; ruin_column*0.35 -2.1 -1.5
        wolf_head*0.45 2.6 -1.3 30
    """,
    'never_moved': """
        theodolite*1.2 -1.6 2.2 200; stump*0.65 -2.4 2
        notice_board 1.3 3.2 10
        staff 3.1 1.5; card 3 0.9 -25
        bench*0.95 -3.1 0 -75; bottle*1.3^0.4 -3.1 0.3
        bunker_crate*0.9 2.8 -1 20; lantern*0.9^0.72 2.8 -1
        staff*0.9 -2.2 -1.8
    """,
    'tea_stop': """
        building_t1_campfire_1*0.9 0 3
        bench -2.6 2.1 -50
        blanket*0.9 2.6 2 -25; item_FOOD_Cake*1.4^0.05 2.5 2.1; item_CONSUMABLE_Water45*1.1^0.05 3 1.8
        signpost*1.1 -3.2 -0.4 20; lantern -2.8 -0.9
        stump*0.75 2.8 -0.7; item_FOOD_JungleStew*1.4^0.45 2.8 -0.7; stump*0.7 2.1 -1.5
    """,
    'lost_and_found': """
        field_table*1.2 0.1 3; item_MATERIAL_Saw*1.3^0.75 -0.3 3 70; item_CONSUMABLE_MysteryKey*1.3^0.75 0.2 3; item_MATERIAL_Cloth*1.2^0.75 0.6 3
        item_BACK_Backpack*1.6 -2.4 2.1 20; item_BACK_LeafBag*1.6 -2.9 1.7; card*0.9 -2.1 1.5 20
        washing_line*0.8 2.7 2.2 -40
        life_ring*1.2 -3 -0.5; card*0.9 -2.4 -0.9 20
        boat*0.8 2.9 -0.9 60; card*0.9 2.1 -1.4 -20
    """,
    'cairn_family': """
        cairn*1.35 -1.2 3.1; item_BACK_Backpack*1.4 -0.5 2.5 20
        cairn*1.15 0.9 3.3
        cairn*0.8 2.6 2.3
        cairn*0.55 3.1 0.8
        bench -3 1 -60; item_FOOD_Berries*1.3^0.4 -3 1
        item_MATERIAL_Stone*1.6 -2.2 -1.2; item_MATERIAL_Stone*1.4 -1.8 -1.5; item_MATERIAL_Stone*1.7 -2.6 -1.5
    """,
    # Amber Dunes
    'ferry_stop': """
        landing*0.7^0.2 0.2 3.2 -80
        bench -2.8 1.9 -45; item_BACK_Backpack*1.4 -3.3 1 20
        signpost*1.2 2.9 1.6 -15
        life_ring*1.2 2.9 -0.5; card 2.4 -1 -20
        bones*0.6 -2.8 -1 40
    """,
    'market': """
        stall*0.9 -0.2 3.4
        blanket -2.9 1.8 40; item_CONSUMABLE_Shells*1.6^0.05 -3.1 1.9; item_FOOD_CactusFruit*1.5^0.05 -2.6 1.7; item_MATERIAL_Cloth*1.4^0.05 -2.8 1.3
        building_t1_watersupply_1 2.8 2.3
        barrel*0.8 3 -0.2; barrel*0.7 2.5 -0.9
        item_MATERIAL_Rope*1.8 -2.8 -0.9; crate*0.8 -2.2 -1.5 20
    """,
    'gate_one': """
        banner*1.1 0.2 3.4
        bench -2.4 2.1 -40; parcel^0.4 -2.2 2.2
        bench 2.7 1.9 40
        item_BACK_Backpack*1.6 -2.9 -0.2 30; item_BACK_LeafBag*1.6 -2.5 -0.7; parcel*1.2 -3.1 -0.9 20
        signpost*1.1 3.1 -0.4 -20
        parcel_open 2.3 -1.6 30
    """,
    'golf': """
        flag*1.3 0.4 3.3; item_FOOD_Coconut*0.6 0.8 2.7
        flag*1.1 -3 1.5; item_FOOD_Coconut*0.6 -2.5 1.1
        deck_chair*1.1 2.8 2 40
        item_BACK_Backpack*1.6 2.5 -0.4 20; item_HANDS_Club*1.6 3 -0.6 50; item_HANDS_Club*1.6 2.9 -1 80
        card*1.1 -2.6 -1 20; item_FOOD_Coconut*0.6 -2.1 -1.5; item_FOOD_Coconut*0.6 -1.8 -1.2
    """,
    'beach_club': """
        deck_chair*1.1 -2 2.6 -20
        deck_chair*1.1 0.1 3.1 0
        deck_chair*1.1 2.2 2.6 20
        building_t1_watersupply_1 -3.3 0.8
        blanket*0.8 3.2 0.4 70; item_FOOD_CactusFruit*1.5^0.04 3.2 0.4
        life_ring*1.2 -2.3 -1.4; starfish*1.5 -1.7 -1.7
        card*1.1 2.5 -1.4 -20
    """,
    'sun_bowls': """
        sun_slab 0 3.5 0; candles -1.2 2.5; candles 1.2 2.5
        ruin_brazier_out*0.9 2.9 -0.7; item_FOOD_CactusFruit*1.5 2.3 -1.3
        ruin_brazier*0.9 -2.7 1.9; flame*0.7^1.1 -2.7 1.9
        ruin_brazier*0.9 2.7 1.9; flame*0.7^1.1 2.7 1.9
        ruin_brazier*0.9 -2.9 -0.7; flame*0.7^1.1 -2.9 -0.7
    """,
    # Ash Peak
    'lava_kitchen': """
        barbecue*1.1 -0.6 2.8; flame*0.6^0.95 -0.6 2.8
        field_table 2.1 2.3 20; item_FOOD_RoastMeat*1.5^0.62 1.9 2.4; item_FOOD_GrilledFish*1.3^0.62 2.4 2.1 40
        stump*0.75 -2.8 1.5; item_FOOD_FirePot*1.4^0.45 -2.8 1.5
        stump*0.75 3 -0.3
        item_MATERIAL_Coal*1.7 -2.8 -0.8; item_MATERIAL_Coal*1.4 -2.3 -1.2; barrel*0.8 -3.1 -1.5
    """,
    'assembly_point': """
        notice_board*1.1 0.1 3.3 5; cable*0.7 1.2 2.8 20
        bunker_crate -2.5 2.2 20; bunker_crate*0.9^0.8 -2.5 2.2 40
        spotlight 2.8 2.1 40; bunker_drum*0.9 3.2 1.4
        item_BACK_Backpack*1.5 -2.7 -0.6 20; item_MATERIAL_Cloth*1.5 -2.3 -1; parcel_open*0.8 -2.9 -1.2 30
        bunker_drum 2.8 -0.9; deck_chair 2.1 -1.7 60
    """,
    'smithy': """
        ruin_brazier*1.2 0 3.1; flame*0.9^1.45 0 3.1
        stump*0.9 -2.2 2.2; item_MATERIAL_SteelIngot*1.6^0.54 -2.2 2.2 20; hammer*1.6^0.7 -2 2.2 60
        barrel*0.9 2.3 2.3; item_HANDS_StingLance*1.3 2.9 1.9 20
        item_MATERIAL_Coal*2 -3 0; item_MATERIAL_Coal*1.6 -2.6 -0.5
        item_MATERIAL_IronIngot*1.6 2.7 -0.5; item_MATERIAL_IronIngot*1.6 3.1 -0.5 10; item_MATERIAL_IronIngot*1.6^0.16 2.9 -0.5 5
        crate*0.8 -2.2 -1.8 20; item_HANDS_ObsidianBlade*1.4^0.56 -2.2 -1.8 60
    """,
    'long_line': """
        bunker_console 0 3.2; cable*0.8 1.3 2.7 20
        theodolite*1.1 -2.6 1.9 150
        staff 2.7 2.1; card*0.9 3.1 1.6 -20
        field_table -2.9 -0.5 -70; blueprint*1.2^0.62 -2.9 -0.5 -70; letters*0.4 -2.2 -1 30
        lantern*1.2 2.7 -0.9; stump*0.7 3.1 -1.3
    """,
    'keepers_watch': """
        sun_slab*0.9 0.2 3.5; candles 0.9 2.4
        ruin_brazier -2.3 2.3; flame*0.8^1.2 -2.3 2.3
        bedroll 2.8 2 -50
        stump*0.75 -3 0.3; stump*0.75 -2.6 -0.6
        stump*0.75 2.9 -0.4; stump*0.75 2.5 -1; lantern*0.9^0.45 2.5 -1
    """,
    'front_row': """
        dynamite*1.1 0 3.6; card*1.1 1 3 -10
        deck_chair*1.1 -2.2 1.5 190
        deck_chair*1.1 2.3 1.5 170
        plunger*1.2 -3 -0.4 40; cable*0.8 -2.6 0.3 80
        bunker_drum*0.9 2.8 -0.8; item_FOOD_Berries*1.4^0.8 2.8 -0.8
        parcel_open -2 -1.7 30
    """,
    # Under a roof
    'surprise_party': """
        field_table*1.2 0 2.4; item_FOOD_Cake*2^0.74 0 2.4; bottle*1.2^0.74 0.5 2.4; bottle*1.2^0.74 -0.5 2.5; pennants*1.05 0 3
        parcel*1.4 2.5 2.2 20; parcel*1.2^0.5 2.5 2.2 50; parcel*1.2 3.1 1.8 -20
        bunker_lockers -2.8 2 -35
        bunker_crate*1.1 -2.9 -0.6 15
        bunker_drum 2.8 -0.6; bunker_drum*0.9 2.2 -1.3
    """,
    'staff_beach': """
        pool*0.4^0.03 -0.4 2.6 20; life_ring*0.7^0.3 -0.5 2.4
        spotlight*1.1 1.7 2.4 35
        deck_chair*1.1 -2.8 1.7 -35; bottle*1.3 -3.2 1.1
        deck_chair*1.1 3 0.7 60
        blanket*0.7 -2.7 -1.1 30; item_FOOD_Coconut*1.5^0.05 -2.7 -1.1
        starfish*1.8 2.3 -1.3; shell*1.5 2.8 -1.1
    """,
    'drone_school': """
        blackboard*1.2 0.1 3.4 0; drone*0.6^0.2 1.5 3.2 30
        bunker_crate*0.8 -2.1 2; drone*0.7^0.9 -2.1 2 190
        bunker_crate*0.8 2.2 1.8; drone*0.7^0.9 2.2 1.8 170
        bunker_crate*0.8 -2.9 -0.3; drone*0.7^0.9 -2.9 -0.3 210
        bunker_crate*0.8 2.8 -0.8; parcel^0.64 2.8 -0.8 20
    """,
    'suggestion_box': """
        belt*0.6 0 2.7; letters*0.3^0.35 0 2.7 10; mailbox*1.15 -1.3 2.5 20; card -1.6 1.9 20; crusher*0.5 1.3 2.7 10
        letters*0.6 -2.5 -0.9 30
        parcel_open*0.8 3 1.2 40
        bench 2.7 -0.9 50
    """,
    'lamp_garden': """
        building_t1_field_1 -0.3 2.7 5
        spotlight*1.1 1.9 2.4 50
        building_t1_field_1*0.8 -3 1.2 40
        barrel*0.8 3.2 0.5; item_CONSUMABLE_Water45*1.4 2.8 0
        hen 2.2 -1.5 -40; eggs*0.3 2.7 -1.8
        deck_chair -2.5 -1.3 -50; item_FOOD_Berries*1.4 -1.9 -1.6
    """,
    'counted_days': """
        cot*0.9 0.1 3 0
        cot*0.9 -2.6 1.9 -35
        cot*0.9 2.7 1.8 35
        notice_board*0.8 -3.1 -0.2 -60
        stump*0.75 2.7 -0.9; lantern^0.42 2.7 -0.9; pillow 2.1 -1.4 30
    """,
    'canteen': """
        kitchen*0.9 0 3.1; toadstools*1.2^0.8 -0.7 3
        field_table*1.15 -2.6 1.9 -25; toadstools*1.4^0.7 -2.8 1.9; toadstools*0.9^0.7 -2.3 2 60
        field_table*1.15 2.7 1.7 25; toadstools*1.5^0.7 2.7 1.7 30
        bench*0.9 -2.9 -0.5 -70
        toadstools*1.9 2.7 -0.9; toadstools*1.3 2.2 -1.3 40; item_FOOD_JungleStew*1.3 3.2 -1.2
    """,
    'house_post': """
        mailbox*1.15 0.2 3.4 -5; parcel*1.2 0.9 3 20
        mailbox*1.15 -2.6 2 -35; letters*0.3 -2.1 1.4 20
        mailbox*1.15 2.8 1.7 35; parcel^0.02 2.2 1.4 -20
        mailbox*1.05 -3 -0.6 -60; parcel*1.1 -2.5 -1.2 40
        field_table 2.8 -0.9 60; letters*0.25^0.63 2.8 -0.9 -30; lantern*0.8^0.62 2.6 -0.5
    """,
}
