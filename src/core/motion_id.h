#pragma once
#include <string>
#include <string_view>

namespace yondel {

// The numbers stand in messages and data, the names are those of the animation states.
#define YONDEL_MOTION_IDS(X)                                                                                           \
    X(F_IDLE, 0)                                                                                                       \
    X(F_IDLE2, 1) X(F_FREE, 2) X(F_WALK, 10) X(CB_WALK_LEFT, 20) X(CB_WALK_RIGHT, 30) X(CB_WALK_BACK, 40) X(F_RUN, 50) \
        X(F_RUN_S_L1, 51) X(F_RUN_S_R1, 52) X(F_RUN_S_L2, 53) X(F_RUN_S_R2, 54) X(F_RUN_S_L3, 55) X(F_RUN_S_R3, 56)    \
            X(F_RUN_E_L, 57) X(F_RUN_E_R, 58) X(CB_JUMP_START, 90) X(F_STEP_DOWN_LP, 91) X(F_ADVENT, 120)              \
                X(F_RETREAT, 125) X(F_DEATH, 126) X(F_FISH_IDLE, 130) X(F_FISH_THROW, 131) X(F_FISH_WAIT, 132) X(      \
                    F_FISH_CANCEL, 133) X(F_FISH_H_START, 135) X(F_FISH_H_ATK, 136) X(F_FISH_H_UP, 137) X(F_ATK1, 200) \
                    X(F_EMOTION_HAPPY, 300) X(F_EMOTION_ANGRY, 301) X(F_EMOTION_SAD, 302) X(B_IDLE, 500) X(B_RUN, 550) \
                        X(B_DMG_F, 560) X(B_DMG_B, 561) X(B_BLOW_ST_F, 570) X(B_BLOW_LP_F, 571) X(B_DOWN_ST_F, 572)    \
                            X(B_DOWN_LP_F, 573) X(B_DOWN_ED_F, 574) X(B_BLOW_ST_B, 575) X(B_BLOW_LP_B, 576)            \
                                X(B_DOWN_ST_B, 577) X(B_DOWN_LP_B, 578) X(B_DOWN_ED_B, 579) X(B_KNOCK_ST_F, 580) X(    \
                                    B_KNOCK_LP_F, 581) X(B_KNOCK_ED_F, 582) X(B_KNOCK_ST_B, 583) X(B_KNOCK_LP_B, 584)  \
                                    X(B_KNOCK_ED_B, 585) X(B_DEATH_ST, 590) X(B_DEATH_LP, 591) X(B_DEATH_ED, 592)      \
                                        X(B_ADVENT, 620) X(B_ATK1, 700) X(CB_MAIN_FIRE, 710)                           \
                                            X(CB_BATTERY_MODE_START, 711) X(CB_BATTERY_MODE_IDLE, 712)                 \
                                                X(CB_BATTERY_MODE_FIRE, 713) X(B_AWAKENING, 714) X(B_FRENZY, 715)      \
                                                    X(B_VICTORY_ST, 800) X(B_VICTORY_LP, 801) X(B_CROSS_RIVER_ST, 810) \
                                                        X(B_CROSS_RIVER_LP, 811) X(B_CROSS_RIVER_ED, 812)              \
                                                            X(B_CHARACTER_JOIN_ST, 820) X(B_CHARACTER_JOIN_LP, 821)

enum MOTION_ID : int {
#define X(name, number) name = number,
    YONDEL_MOTION_IDS(X)
#undef X
};

namespace MOTION_ID_Strings {
/// The name, or the number when it has none.
std::string ToString(MOTION_ID id);
bool TryGetString(MOTION_ID id, std::string_view& result);
} // namespace MOTION_ID_Strings

} // namespace yondel
