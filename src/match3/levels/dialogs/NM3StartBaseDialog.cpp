/*
 * Prepares the start of a level and sends it off as an event. Init loads the boards first, since
 * the title, goals, rewards and event cards are all derived from them or from the difficulty found
 * with them. Clicks on boosters change the selection in the items, and UpdateBoosters draws them
 * anew. Play and OnVideoPlay both pass MayStart and meet in Leave, which collects the boosters,
 * lets the dialog disappear and then calls StartLevel. The flag _isStarting is shared by all of
 * these steps: while it is set, further clicks and closing are ignored.
 */
#include "match3/levels/dialogs/NM3StartBaseDialog.h"

#include "core/records/OrderedMap.h"
#include "core/scene/SceneUtils.h"
#include "core/time/BehaviourExt.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/mini/extralevel/NExtraLevelHelper.h"
#include "events/tournaments/elite/NEliteLevelHelper.h"
#include "home/story/IntroTargets.h"
#include "match3/levels/dialogs/ExtraRewards.h"
#include "match3/levels/dialogs/LevelTitle.h"
#include "match3/levels/dialogs/NGameRVOpenDialog.h"
#include "match3/levels/dialogs/NM3BoosterItem.h"
#include "match3/levels/dialogs/NM3BuyBoosterDialog.h"
#include "match3/levels/streak/NM3ConstantWinContainer.h"
#include "match3/model/NEraseMapData.h"
#include "match3/model/NM3UserData.h"
#include "runtime/CheckUtils.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "tables/ConfigTables.h"
#include "tables/ItemTables.h"
#include "tables/LevelTables.h"
#include "tables/M3Tables.h"
#include "tables/TournamentTables.h"
#include "ui/PromptEvents.h"
#include "ui/dialogs/NUIManager.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/EnergyData.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Levels.h"
#include "userdata/tournaments/NEliteTourData.h"

DESCRIBE(NM3StartBaseDialog::BoosterHightlightCfg) {
    FIELD(boosterName);
    FIELD(introSteps);
}

// A layout may lack the nodes listed as optional, so the code tests each of them before use.
// Optional lists are simply looped over and may be empty.
DESCRIBE(NM3StartBaseDialog) {
    FIELD(title);
    FIELD(targets);
    OPTIONAL_FIELD(targetParent);
    OPTIONAL_FIELD(goldGemRoot);
    OPTIONAL_FIELD(gold);
    OPTIONAL_FIELD(gem);
    OPTIONAL_FIELD(goldLevelDesc);
    OPTIONAL_FIELD(extraReward);
    OPTIONAL_FIELD(introHighlights);
    FIELD(boosterItemList);
    OPTIONAL_FIELD(boosterParts);
    OPTIONAL_FIELD(videoStart);
    OPTIONAL_FIELD(randomBoosterObj);
    OPTIONAL_FIELD(constantRoot);
    OPTIONAL_FIELD(eventNodes);
    HANDLER(OnClickBooster);
    HANDLER(Play);
    HANDLER(OnVideoPlay);
}

static NM3UserData& Match3() { return NGameRuntime::UserData()->m3UserData(); }

void NM3StartBaseDialog::Init(NGameMode gameMode, int id, int index) {
    mode = gameMode;
    // The same id is kept under both names; the mode decides which one is read later.
    levelId = stageId = id;
    stageLevelindex = index;
    const int difficulty = LoadBoards();
    // Everything below needs at least one board, and the calls to back() would be undefined on an
    // empty list. OnClose still works here, because _isStarting is not yet set.
    if (eraseMapDatas.empty()) {
        GameUtils::Prompt("TID_CODE_ERROR_NORMAL_DESC");
        SetVisible(false);
        return OnClose();
    }
    if (IsMainLevel(mode)) DEBUG_INFO("RealLevelName", NGameTableTools::GetLevelFile(mode, levelId));
    // The last board decides for the whole level. Both flags must be set before InitTargets and
    // InitGoldLevel, which read them.
    isCoinLevel = eraseMapDatas.back()->IsCoinLevel();
    isGemLevel = eraseMapDatas.back()->IsGemLevel();
    InitTitle(difficulty);
    if (extraReward) extraReward->Init(mode, difficulty, isCoinLevel);
    InitTargets();
    InitGoldLevel();
    UpdateBoosters();
    if (videoStart) videoStart->SetActive(CanPlayWithVideo());
    if (IsMainLevel(mode) && constantRoot) NM3ConstantWinContainer::Show(*constantRoot, endLastGame);
    InitEvents();
}

void NM3StartBaseDialog::OnWake() {
    // The cards can change while the dialog is open, so they are built again from scratch.
    Listen<EraseStepCompsChanged>([this](const auto&) { InitEvents(); });
}

void NM3StartBaseDialog::InitEvents() {
    // The event may arrive before Init has loaded a board, or after it found none.
    if (!eventNodes || eraseMapDatas.empty()) return;
    // The old cards go before new ones are loaded under the same node; otherwise each change would
    // add another set, or the new ones would be removed too.
    GameUtils::RemoveAllChildrenImmediate(eventNodes);
    const NEraseStepData step{mode, levelId, NGameTableTools::GetLevelDifficulty(mode, levelId), eventNodes, {}};
    _stepComponents = NEraseStepHelper::TryLoadEraseStepComps(mode, NEraseStep::GameStart, 0, step, *this);
    eventNodes->SetActive(!_stepComponents.empty());
    for (const auto& component : _stepComponents) component->PlayAppearAnimation();
}

float NM3StartBaseDialog::Disappear(std::function<void()> callback, bool needDestroy) {
    // The cards play their exit alongside that of the dialog, whose length is what the caller gets
    // back.
    for (const auto& component : _stepComponents)
        if (component) component->PlayDisappearAnimation();
    return NGameDialogBase::Disappear(std::move(callback), needDestroy);
}

// The level ----------------------------------------------------------------------------------------------------------

static LevelPages LoadPage(const std::string& file) {
    std::shared_ptr<const NEraseMapData> page = NGameTableTools::LoadOneMap(file);
    // A board that can't be loaded gives an empty list and not a list with a null page, so the
    // check for empty boards in Init covers this case too.
    return page ? LevelPages{page} : LevelPages();
}

// Fills eraseMapDatas and answers the difficulty. Normal and master levels may have several
// boards, the other modes load one. Failure shows in the empty list and not in the result, since
// -1 is also the answer for challenge and extra levels that loaded well.
int NM3StartBaseDialog::LoadBoards() {
    switch (mode) {
        case NGameMode::NORMAL:
        case NGameMode::MASTER:
            eraseMapDatas = NGameTableTools::LoadLevelMapDatas(levelId, mode);
            return eraseMapDatas.empty() ? -1 : NTableManager::GetM3LevelByID(levelId)->HardLevel;
        case NGameMode::CHALLENGE:
            // Without a row for the stage no board is loaded here.
            if (const auto stage = NTableManager::GetM3StageWeeklyByID(stageId))
                eraseMapDatas = LoadPage(stage->GetM3FileByIndex(stageLevelindex));
            return -1;
        case NGameMode::ELITE: {
            // For elite levels the chosen entry gives both the file and the difficulty, so the two
            // belong together.
            const auto& level = NEliteLevelHelper::ChooseLevel(levelId);
            eraseMapDatas = LoadPage(level._levelFile.value_or(""));
            return level._hardLevel;
        }
        case NGameMode::EXTRALEVEL:
            eraseMapDatas = LoadPage(NGameTableTools::GetLevelFile(mode, levelId));
            return -1;
    }
    return -1;
}

// Master, challenge and extra levels pass 0 as difficulty, whatever LoadBoards answered, so its -1
// for the latter two never gets to the title. Normal and elite levels take the default branch with
// their real value.
void NM3StartBaseDialog::InitTitle(int levelDifficulty) {
    switch (mode) {
        case NGameMode::MASTER:
            return title->Show(0, "TID_UI_MASTER_LEVEL_TITLE");
        case NGameMode::CHALLENGE:
            return title->Show(0, "TID_CODE_STAGE_NUM", stageId);
        case NGameMode::EXTRALEVEL:
            return title->Show(0, "TID_CODE_EXTRA_LEVEL_TITLE", NExtraLevelHelper::GetIndexByLevelId(levelId));
        default:
            return title->Show(levelDifficulty, "TID_CODE_LEVEL", levelId);
    }
}

// Adds up the goals of all boards before any slot is filled: a target wanted 10 times on one board
// and 15 times on the next takes one slot with 25.
void NM3StartBaseDialog::InitTargets() {
    OrderedMap<NLvTarget, int> goals;
    std::vector<NLvTarget> specials;
    for (const auto& page : eraseMapDatas) {
        for (const auto& goal : page->targets) goals[goal.name] += goal.count;
        const auto& swap = page->specialSwapTarget;
        // A swap goal needs both of its elements; with either one unset the board has no such
        // goal.
        if (swap.specialElement1 == NLvTarget::NULL_ || swap.specialElement2 == NLvTarget::NULL_) continue;
        // All swap goals share one slot and one sum, while their elements are gathered as
        // consecutive pairs in `specials`.
        goals[NLvTarget::SPECIAL_SWAP] += swap.count;
        specials.insert(specials.end(), {swap.specialElement1, swap.specialElement2});
    }
    std::string scales;
    auto slot = targets.begin();
    for (const auto& [target, count] : goals) {
        // Goals beyond the number of slots are not shown.
        if (slot == targets.end()) break;
        (*slot)->Show(target, specials);
        if (const auto row = NTableManager::GetM3GoalByID(target))
            scales +=
                Format("{0} --> {1} -> {2}|| ", ToText(target), row->Scale, (*slot)->icon->transform().LocalScale().x);
        // A coin level shows its targets without a count.
        isCoinLevel ? (*slot)->ClearNumber() : (*slot)->SetNumber(count);
        ++slot;
    }
    // Slots left over are hidden: with three goals and four slots, the fourth one.
    for (; slot != targets.end(); ++slot) (*slot)->Hide();
    DEBUG_INFO("目标缩放", scales);
}

void NM3StartBaseDialog::InitGoldLevel() {
    // Coin and gem levels swap the goals for their own node, so exactly one of the two parents is
    // active where the layout has both.
    const bool hasNoEnd = isCoinLevel || isGemLevel;
    if (targetParent) targetParent->SetActive(!hasNoEnd);
    if (goldGemRoot) goldGemRoot->SetActive(hasNoEnd);
    if (gold) gold->SetActive(isCoinLevel);
    if (gem) gem->SetActive(isGemLevel);
    if (!goldLevelDesc) return;
    const bool isTimed = eraseMapDatas.back()->mode == NMapMode::TIME;
    // The gem text takes precedence; only other levels are told apart by time or moves.
    NLocalizeLabel::SetText(goldLevelDesc, isGemLevel ? "TID_CODE_GEM_REWARD_LEVEL_DESC"
                                           : isTimed  ? "TID_CODE_GOLD_TIME"
                                                      : "TID_CODE_GOLD_STEP");
}

// Boosters -----------------------------------------------------------------------------------------------------------

static std::vector<TableRow<NTableBooster>> BoostersBeforeLevels() {
    // Ids without a row in the table are left out, so the result may be shorter than the list.
    // Boosters with an equal Order keep the sequence of the list.
    std::vector<TableRow<NTableBooster>> boosters;
    for (const char* id : {"pre_double_bomb", "pre_line_erase", "pre_color_erase"})
        if (const auto booster = NTableManager::GetBoosterByID(id)) boosters.push_back(booster);
    std::ranges::stable_sort(boosters, {}, [](const auto& booster) { return booster->Order; });
    return boosters;
}

// Runs in Init and again after each change of a selection or purchase, so every step in it has to
// bear repetition.
void NM3StartBaseDialog::UpdateBoosters() {
    const auto boosters = BoostersBeforeLevels();
    const bool isOneOpen =
        std::ranges::any_of(boosters, [](const auto& booster) { return Match3().IsBoosterUnlocked(booster->Id); });
    for (const auto& part : boosterParts) part->SetActive(isOneOpen);
    for (size_t i = 0; i < boosterItemList.size(); ++i) {
        auto& item = *boosterItemList[i];
        // Items and boosters are matched by index. With two boosters and three items, the last
        // item is hidden and gets no booster.
        item.sceneObject().SetActive(i < boosters.size());
        if (i >= boosters.size()) continue;
        item.UpdateUI(boosters[i]);
        BindLesson(item);
    }
}

void NM3StartBaseDialog::BindLesson(NM3BoosterItem& item) const {
    for (const auto& lesson : introHighlights) {
        if (lesson.boosterName != item.Booster()->Id) continue;
        // UpdateBoosters comes here repeatedly; reusing the component keeps a second one from
        // piling up on the item or its button.
        GameUtils::GetOrAddComponent<NIntroHighlight>(item.sceneObject()).bindIntroSteps = lesson.introSteps;
        GameUtils::GetOrAddComponent<NIntroTargetButton>(item.ButtonObject()).bindIntroSteps = lesson.introSteps;
    }
}

// The cases are tested in a fixed order: locked, unlimited, in stock, to be bought. Sound and
// animation come before them, so even a click that only brings up a tip is answered.
void NM3StartBaseDialog::OnClickBooster(int index) {
    const auto item = boosterItemList[static_cast<size_t>(index)];
    const auto booster = item->Booster();
    const std::string id(booster->Id);
    if (_isStarting) return;
    PlaySound("m_pre_booster_choose");
    item->Play("UI_Game_Start_booster_click");
    if (!Match3().IsBoosterUnlocked(id))
        return Send(PromptShowTip::Create(GameUtils::Localization("TID_CODE_UNLOCK_ITEM", booster->UnlockLevel)));
    // On the very level that unlocks it, a booster may be introduced as unlimited. With
    // UnlockLevel 9 and the player at level 9, the click shows the tip and leaves the selection
    // alone; at level 10 the stock counts.
    const bool isIntroduced =
        booster->UnlockLevel == NGameRuntime::UserData()->GetLevel() && booster->UnlimitedIntro == 1;
    if (Match3().ifBoosterUnlimted(id) || isIntroduced)
        return Send(PromptShowTip::Create("TID_CODE_UNLIMITED_ITEM_DESC"));
    if (Match3().GetBoosterCount(id) > 0) {
        // The click only toggles the choice; nothing is taken from the stock here.
        item->selected = !item->selected;
        return UpdateBoosters();
    }
    using enum NM3BuyBoosterDialog::Single;
    NM3BuyBoosterDialog::Offer(booster, mode == NGameMode::CHALLENGE ? ForFewGems : Never,
                               Bind(this, [this, item](bool isBought, int) {
                                   // The answer comes later, when the item may be gone. A bought
                                   // booster is selected right away, without another click.
                                   if (!isBought || !item) return;
                                   item->Play("UI_Game_Start_booster_num");
                                   item->selected = true;
                                   UpdateBoosters();
                               }));
}

std::vector<ReplaceBooster> NM3StartBaseDialog::GetUsedBoosters() const {
    std::vector<ReplaceBooster> boosters;
    for (const auto& item : boosterItemList) {
        if (!item->selected) continue;
        const std::string id(item->Booster()->Id);
        // The stock is asked again at the start of the level, so a selected booster that is
        // neither unlimited nor in stock stays behind.
        if (item->IsUnlimited() || Match3().GetBoosterCount(id) > 0)
            boosters.emplace_back(ReplaceBoosterGetType::Buy, id);
    }
    return boosters;
}

// Off into the level -------------------------------------------------------------------------------------------------

// Some levels always give a booster for a video, others once the player has lost them.
bool NM3StartBaseDialog::CanPlayWithVideo() const {
    if (!IsMainLevel(mode) || NGameRuntime::Feature()->IsVideoBooster == 0) return false;
    const auto level = NTableManager::GetM3LevelByID(levelId);
    // Rule 1 always offers the video, rule 2 only after at least one play, and 0 never. Main
    // levels other than normal ones follow rule 2; a normal level without a row gets 0.
    const int rule = mode != NGameMode::NORMAL ? 2 : level ? level->PreBoosterRv : 0;
    const bool isDue = rule == 1 || (rule == 2 && Match3().GetPlayCount(levelId) > 0);
    return isDue && GameUtils::CheckRvAvailable(RvType::levelBooster);
}

// Having exactly EnterLife is enough: if a start costs 5, then 5 will do and 4 will not. Modes
// that are not main levels never run out.
bool NM3StartBaseDialog::IsEnergyOut() const {
    const auto& energy = NGameRuntime::UserData()->energyData();
    return IsMainLevel(mode) && !energy.hasUnlimitedEnergy() &&
           energy.curValue() < NGameRuntime::GameConfig()->EnterLife;
}

bool NM3StartBaseDialog::MayStart() {
    if (!IsEnergyOut()) return true;
    OnEnergyOut();
    return false;
}

void NM3StartBaseDialog::Play() {
    // MayStart comes last because it can act on the screen through OnEnergyOut, which must not
    // happen for a click that is ignored anyway.
    if (_isStarting || eraseMapDatas.empty() || !MayStart()) return;
    Leave(NGameRuntime::UserData()->energyData().hasUnlimitedEnergy(), {});
}

void NM3StartBaseDialog::OnVideoPlay() {
    if (_isStarting || eraseMapDatas.empty() || !MayStart()) return;
    // Set before the video is requested, so that neither button can start a second time while it
    // runs.
    _isStarting = true;
    Send(TurnMusicVolume::Create(0, WhereSwitchMusic::game, 0.5f));
    // Read before the video and carried along, so that unlimited energy that ends meanwhile still
    // counts for this start.
    const bool isUnlimited = NGameRuntime::UserData()->energyData().hasUnlimitedEnergy();
    const auto start = [this, isUnlimited](std::optional<ReplaceBooster> won) {
        Send(TurnMusicVolume::Create(1, WhereSwitchMusic::game, 0));
        // Without a booster the flag falls back, and the player can try again, start without the
        // video or close the dialog.
        _isStarting = won.has_value();
        if (!won) return;
        if (randomBoosterObj) randomBoosterObj->SetActive(false);
        // The level starts only after this dialog has shown the booster and calls back.
        NUIManager::Instance()
            ->PushDialog<NGameRVOpenDialog>("Game_Rv_Open_Dialog")
            ->DisplayBooster(won->boosterName, Bind(this, [this, isUnlimited, won] { Leave(isUnlimited, won); }));
    };
    Send(EraseTryPlayWithVideo::Create(!endLastGame, Bind(this, start)));
}

void NM3StartBaseDialog::Leave(bool isUnLimitEnergy, const std::optional<ReplaceBooster>& won) {
    _isStarting = true;
    // The choice is fixed before the dialog disappears. A booster from the video is added last, on
    // top of the selected ones.
    auto boosters = GetUsedBoosters();
    if (won) boosters.push_back(*won);
    // StartLevel waits for the end of the animation. The false keeps the dialog from being
    // destroyed.
    Disappear(Bind(this, [this, isUnLimitEnergy, boosters] { StartLevel(boosters, isUnLimitEnergy); }), false);
}

void NM3StartBaseDialog::OnClose() {
    // A close during the start would take away the dialog on which the pending callbacks rely.
    if (!_isStarting) NGameDialogBase::OnClose();
}

void NM3StartBaseDialog::DimMusic() {
    const auto turn = [this](float volume) { Send(TurnMusicVolume::Create(volume, WhereSwitchMusic::game, 0.5f)); };
    turn(0.2f);
    // The inner function is copied into the delay, because DimMusic has long returned after these
    // 2 seconds.
    BehaviourExt::Delay(*this, 2, [turn] { turn(1); });
}

// Master and challenge levels have events of their own; all others share the last one and are told
// apart by gameMode. A challenge is named by stage and index, and its event carries no energy
// flag.
void NM3StartBaseDialog::StartLevel(std::vector<ReplaceBooster> boosters, bool isUnLimitEnergy) {
    if (mode == NGameMode::MASTER)
        return Send(ErasePlayMaster{.levelId = levelId,
                                    .eraseMapDatas = eraseMapDatas,
                                    .usedItems = boosters,
                                    .isUnLimitEnergy = isUnLimitEnergy,
                                    .endLastGame = endLastGame});
    if (mode == NGameMode::CHALLENGE)
        return Send(ErasePlayChallenge{.stageId = stageId,
                                       .index = stageLevelindex,
                                       .eraseMapDatas = eraseMapDatas,
                                       .usedItems = boosters,
                                       .isRestart = endLastGame});
    Send(ErasePlayLevel{.levelId = levelId,
                        .eraseMapDatas = eraseMapDatas,
                        .usedItems = boosters,
                        .isUnLimitEnergy = isUnLimitEnergy,
                        .endLastGame = endLastGame,
                        .gameMode = mode});
}
