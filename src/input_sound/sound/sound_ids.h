/*
 * Constants that can be passed to the sound manager's play functions as they are. Each is a full
 * id with the variant as its last digit: 100000 is base id 10000 with variant 0. Passing one
 * through SoundManager::SEID would multiply it by ten once more and give 1000000.
 */
#pragma once

/// Ids of the interface's sound effects, all of them with variant 0.
namespace yondel::Sound {
struct SEID {
    static constexpr int Selected = 100000;
    static constexpr int Decided = 100100;
    static constexpr int Decided2 = 100200;
    static constexpr int DecidedCoin2 = 101000;
    static constexpr int Denied = 101200;
    static constexpr int WindowOpen = 100400;
    static constexpr int WindowClose = 100500;
    static constexpr int Swipe = 100600;
    static constexpr int MonsterJoin = 405100;
    static constexpr int ImportantDecisions = 405500;
    static constexpr int CharacterEvolution = 405600;
    // Differs from MonsterJoin in the tens, so it has base id 40511 beside 40510 and is no variant
    // of the same effect.
    static constexpr int MonsterRecycle = 405110;
    static constexpr int ShowDocument = 102600;
    static constexpr int ItemDrop = 120600;
    static constexpr int ActiveStatus = 120700;
    static constexpr int RuneSet = 102810;
    static constexpr int CountDown = 405900;
    static constexpr int LibraryUpdate = 406100;
    static constexpr int PartsEvolution = 131200;
    static constexpr int FacilityInstallMove = 131800;
    static constexpr int BattleResuscitation = 104110;
    static constexpr int BattleLevelUp = 405300;
    static constexpr int GetYondelTalkAnima = 405800;
    static constexpr int GetRewardSingle = 102700;
    static constexpr int FacilityCore = 130300;
    static constexpr int FishCasting = 104310;
    static constexpr int FishHit = 104330;
    static constexpr int Phase1Active = 104350;
    static constexpr int Phase2Active = 104360;
    static constexpr int Phase3Active = 104370;
    static constexpr int PhaseFailed = 104390;
    // Like the others, a new constant has to end in 0 to name variant 0; 406771 would be variant 1
    // of this effect.
    static constexpr int YondelBattleRoundStartPvE = 406770;
    static constexpr int YondelBattleRoundStartPvP = 406780;
    static constexpr int YondelBattleEnemyCapturedArea = 120040;
    static constexpr int YondelBattleAllyCapturedArea = 120030;
    static constexpr int YondelBattleSelfDamage = 280040;
};
} // namespace yondel::Sound
