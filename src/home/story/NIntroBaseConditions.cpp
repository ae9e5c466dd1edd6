// Whether a step may begin now.
#include <algorithm>

#include "core/text/StringUtils.h"
#include "engine/base/Contains.h"
#include "engine/device/Settings.h"
#include "events/battlepass/NBattlePassHelper.h"
#include "events/explore/map/NodeImplement.h"
#include "events/festival/NFestivalHelper.h"
#include "events/framework/NEventHelper.h"
#include "events/rewards/achievements/NAchievementHelper.h"
#include "home/main/NMainDialogButtonHelper.h"
#include "home/main/ShownHome.h"
#include "home/rooms/FurniturePrice.h"
#include "home/rooms/NFurnitureGroupData.h"
#include "home/rooms/NOwnedHousesData.h"
#include "home/rooms/NRoomData.h"
#include "home/story/NIntroBase.h"
#include "home/story/NIntroLogic.h"
#include "match3/levels/NEraseMapController.h"
#include "match3/model/NEraseManager.h"
#include "match3/model/NM3UserData.h"
#include "runtime/NGameRuntime.h"
#include "runtime/NGameSettings.h"
#include "tables/ConfigTables.h"
#include "tables/HomeTables.h"
#include "tables/LevelTables.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"
#include "userdata/Wallet.h"
#include "userdata/battlepass/NBattlePassData.h"
#include "userdata/mini/NUserChallengeData.h"
#include "userdata/queries/Festivals.h"
#include "userdata/queries/Home.h"
#include "userdata/queries/LevelIntros.h"
#include "userdata/queries/Stories.h"
#include "userdata/rewards/NAchievementData.h"

using Trigger = NIntroManager::Trigger;

// In a room of the running festival, whose story has been told.
static bool IsAtFestival() {
    // Outside the home there may be no room, so that is tested before its type or id is read.
    const auto room = ShownHome::Room();
    if (!room || !room->IsOfType(NGameTableTools::ROOM_TYPE_FESTIVAL) || !NFestivalHelper::FestivalActive())
        return false;
    // A room that names no festival counts for whichever one runs, while one that names another
    // festival is refused. The story asked for below is that of the running festival, not that of
    // the room.
    const std::string running = NFestivalHelper::CurrentRunningFestival(),
                      owner = NGameTableTools::GetFestivalIdForRoomId(room->id());
    return (owner.empty() || owner == running) &&
           NGameRuntime::UserData()->IsStoryPassed(NGameTableTools::GetFestivalStoryId(running));
}

// Three gates in turn: a step without a StartTrigger takes any event, the kind of trigger must
// match, and then param is read in the way this kind needs.
bool NIntroBase::IsTriggeredBy(const IntroTrigger& event) const {
    if (StartTrigger == Trigger::None) return true;
    if (event.trigger != StartTrigger) return false;
    // For triggers that mean a count. With param "500" a count of 499 is refused and 500 passes; a
    // param that can't be read as a number lets nothing through.
    const auto reaches = [&](int count) {
        int least = 0;
        return ParseNumber(param, least) && count >= least;
    };
    // A bridge is matched by the template name of the step's own group, and param isn't looked at.
    // The two counts come without info from NIntroLogic, so they are read from the room on show,
    // and without a room the step doesn't begin.
    switch (event.trigger) {
        case Trigger::BridgeTriggered:
            return event.info == NIntroManager::IntroTemplateByGroup(Group);
        case Trigger::BeautyValueAchieved: {
            const auto room = ShownHome::Room();
            return room && reaches(room->beautyValue());
        }
        case Trigger::FurnitureOwnedCountAchieved: {
            const auto room = ShownHome::Room();
            return room && reaches(room->ConditionalFurnitureOwnedCount());
        }
        default:
            break;
    }
    // With param "a,b" an event that tells "B" passes, since case doesn't matter. An empty param
    // takes whatever the event tells.
    const auto names = Split(param, ',');  // any of them
    return param.empty() || std::any_of(names.begin(), names.end(),
                                        [&](std::string_view name) { return SameIgnoringCase(name, event.info); });
}

// The conditions are joined by "and": the first that fails ends the check. A field left at 0,
// empty or ANY asks nothing.
bool NIntroBase::SuitsSave() const {
    const auto user = NGameRuntime::UserData();
    const auto isPassed = [&](const std::string& lesson) {
        return user->IsFTEPassed(NIntroManager::PfbNameToType(lesson));
    };
    // One passed lesson of the first list is enough, while a single passed one of the second is
    // too many.
    if (!ftePassedOr.empty() && std::none_of(ftePassedOr.begin(), ftePassedOr.end(), isPassed)) return false;
    if (std::any_of(fteNotPassed.begin(), fteNotPassed.end(), isPassed)) return false;
    // What only leads into a lesson has nothing to do for a player who knows that.
    if (NIntroManager::IsGroupTriggerGroup(Group) && !nextFteName.empty() &&
        NIntroManager::IsGroupFinished(NIntroManager::PfbNameToType(nextFteName)))
        return false;

    // The chosen option is compared only if a single story is named, because the option is looked
    // up with the whole of passedStory as the id.
    if (!passedStory.empty()) {
        const auto stories = Split(passedStory, ',');
        if (std::none_of(stories.begin(), stories.end(), [&](auto story) { return user->IsStoryPassed(story); }))
            return false;
        if (stories.size() == 1 && passedStoryOption > 0 &&
            user->GetPassedStoryOptionId(passedStory) != passedStoryOption)
            return false;
    }
    if (!notPassedStory.empty() && user->IsStoryPassed(notPassedStory)) return false;

    // One is exact and the other a lower bound: progressLevel 12 admits level 12 alone,
    // reachedLevel 12 admits 12, 13 and on.
    const int level = user->GetLevel();
    if ((progressLevel != 0 && level != progressLevel) || level < reachedLevel) return false;
    // Two yes-or-no answers are compared, so CLOSE suits whatever state isn't OPEN.
    if (challengeState != ChallengState::ANY &&
        (challengeState == ChallengState::OPEN) != (user->challengeData().state() == NUserChallengeData::State::OPEN))
        return false;
    // While free boosters are switched on, the player needn't own one to be taught it.
    if (!boosterOwned.empty() && NGameRuntime::Feature()->IsFreeBoosterOpen == 0 &&
        user->m3UserData().GetBoosterCount(boosterOwned) == 0)
        return false;
    // What is taken along into a level is used up: who has lost that level isn't told to do it again.
    if (boosterOwned.starts_with("pre_") && user->m3UserData().IsBoosterIntroFinishedByThisVersion(boosterOwned))
        return false;
    if (noAchivementClaimed && (!NAchievementHelper::IsEnable() || user->achievementData().HasAchievementClaimed()))
        return false;

    // Whoever knows a kind of thing isn't taught it again. The object is called like its template, with "(Clone)".
    const std::string& object = sceneObject().name;
    // "Swap(Clone)" is looked up as "Swap". Without a bracket find gives npos, and substr then
    // keeps the whole name.
    const auto row = NTableManager::GetLevelIntroByID(object.substr(0, object.find('(')));
    // A lesson without a row, or with a row that names no type, isn't held back here.
    return !row || GameUtils::IsConfigStringNull(row->Type) || !user->IsLevelIntroTypePassed(row->Type);
}

bool NIntroBase::SuitsRoom() const {
    const NOwnedHousesData& houses = NGameRuntime::UserData()->ownedHouses();
    // This is the total kept with the houses, whereas the BeautyValueAchieved trigger measures the
    // room on show.
    if (beautyValue != 0 && houses.beautyValue() < beautyValue) return false;
    if (inRoom != 0 || notInRoom != 0) {
        const auto room = ShownHome::Room();
        // With no room on show the id is -1, so a step bound to inRoom 3 is refused and one with
        // notInRoom 3 passes.
        const int id = room ? room->id() : -1;
        if ((inRoom != 0 && id != inRoom) || (notInRoom != 0 && id == notInRoom)) return false;
    }
    if (festivalGuide && !IsAtFestival()) return false;
    if (festivalButtonOpened && Settings::GetInt("CAN_SHOW_FESTIVAL_HOUSE_PAGE_BUTTON") != 1) return false;
    if (const auto room = NTableManager::GetRoomByID(roomUnlocked); room && !houses.isRoomUnlocked(room)) return false;

    // Id 0 gives an empty handle, and each of the four tests below lets an empty handle pass, so a
    // place that wasn't set asks nothing.
    const auto place = [&](int id) { return id != 0 ? houses.GetFurGroupDataById(id) : Found<NFurnitureGroupData>(); };
    if (const auto bought = place(furnNotDecorated); bought && !(bought->decorated() && bought->selectShowIdInvalid()))
        return false;
    if (const auto styled = place(furnGroupUnlockedAndDecorated);
        styled && (!styled->visible() || styled->selectShowIdInvalid()))
        return false;
    // The balance is that of the currency in which this place is priced. Having exactly the price
    // is enough: 300 of 300 passes, 299 doesn't.
    const auto wanted = place(furnGroupPayable);
    if (wanted && Wallet::Balance(CurrencyOf(wanted->entry())) < wanted->entry()->PriceNum) return false;
    const auto empty = place(furnGroupNotDecorated);
    return !empty || (empty->visible() && empty->iconVisible() && empty->selectShowIdInvalid());
}

// Outside a level the mode falls back to NORMAL, so the mode alone doesn't prove that a level
// runs. That is why the tests which need one ask for `level` as well.
bool NIntroBase::SuitsLevel() const {
    const auto level = NEraseMapController::Current();
    const auto mode = level ? level->eraseRuntime()->gameMode : NGameMode::NORMAL;
    if (Group == IntroGroup::IntroInM3LevelIntro && (!level || mode != NGameMode::NORMAL)) return false;
    if (Group == IntroGroup::IntroExtraLevelIntro && (!level || mode != NGameMode::EXTRALEVEL)) return false;
    // Compared both ways: a step without the flag stays away from challenge levels, just as one
    // with it stays away from the others.
    if (inChallengeM3 != NEraseManager::Instance().isInChallengeM3) return false;
    const bool isAgainstClock = level && level->eraseRuntime()->mode() == NMapMode::TIME;  // its speed can't be chosen
    // The margin of 0.01 keeps a float that should be 1 from counting as faster play.
    if (checkClickedM3Speed && (NGameRuntime::UserData()->m3UserData().clickedM3Speed() || isAgainstClock ||
                                NGameSettings::Instance()->eraseTimeScale() > 1.01f))
        return false;
    if (breakInCoinLevel && (!level || level->eraseRuntime()->mapData().IsCoinLevel())) return false;
    if (inNormalMasterEliteM3 &&
        (!level || (mode != NGameMode::NORMAL && mode != NGameMode::MASTER && mode != NGameMode::ELITE)))
        return false;
    // In NORMAL mode the level must have no lesson of its own; in other modes being in a level is
    // enough.
    return !exclusiveWithLevelIntro ||
           (level &&
            (mode != NGameMode::NORMAL || !NGameTableTools::GetLevelIntro(level->eraseRuntime()->levelId, true)));
}

bool NIntroBase::SuitsBattlePass() const {
    using Pass = NBattlePassHelper;
    const NBattlePassData& record = Pass::EventData();
    if (battlePassEnabled && !Pass::IsActivityOpen()) return false;
    if (battlePassStartOpened && !record.alreadyShowStartDialog()) return false;
    if (battlePassBuyHelpNotOpened && !Settings::GetText("BattlePassBuyHelpDialogOpened").empty()) return false;
    // The level is worked out from the score, and the limit itself still suits: with 5, level 5
    // passes and 6 doesn't.
    if (battlePassLevelIsLessEqualThan && Pass::GetLevelByScore(record.score()) > battlePassLevelPara) return false;
    if (battlePassNotTaskCompletedOrNewTask && record.HasTaskCompletedOrNewTask()) return false;
    return battlePassMode == BattlePassMode::None || battlePassMode == Pass::GetBattlePassMode();
}

// NIntroLogic may ask this twice for one step, when a dialog is pushed and again once it has
// opened, as the answer can change in between. The step's own state and the event come first, so
// an event of another kind costs little.
bool NIntroBase::ShouldExec(const IntroTrigger& event) const {
    if (IsFinished() || !IsTriggeredBy(event)) return false;
    if (!abTestGroups.empty() && !Contains(abTestGroups, NGameRuntime::CurrentABTestGroup())) return false;
    if (!topDialogName.empty() && !NUIManager::Instance()->IsTop(topDialogName)) return false;
    // This asks the names that NIntroLogic has noted since the save was loaded, not what the save
    // holds.
    if (!conditionStepFinish.empty() && !NGameRuntime::GetLogic<NIntroLogic>()->IsStepFinished(conditionStepFinish))
        return false;
    if (runningEventId > 0 && !NEventHelper::Instance().IsEventRunning(runningEventId)) return false;
    if (!runningEventTag.empty() && !NEventHelper::Instance().IsEventRunning(runningEventTag)) return false;
    // One comparison serves both cases: with mapNodeCheckFinish the place must have been passed,
    // without it it must not.
    if (mapNodeId > 0 && NodeImplement::IsPassed(mapNodeId) != mapNodeCheckFinish) return false;
    if (!execWhenButtonVisible.empty() && !NMainDialogButtonHelper::IsButtonDisplayed(execWhenButtonVisible))
        return false;
    return SuitsLevel() && SuitsSave() && SuitsRoom() && SuitsBattlePass();
}
