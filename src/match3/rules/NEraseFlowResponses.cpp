/*
 * Delivers messages to the elements of the board and applies what their handlers answer.
 * DealOnePattern fills a response; PlayRsp then counts it, queues its segments, and takes elements
 * off, puts new ones on or changes them, in that order. Each of these steps also keeps the goals,
 * the decoration areas, the creator's counts and the animations in step with the board. A
 * decoration area that is finished opens later, through a delay segment.
 */
#include "match3/Outside.h"
#include "match3/model/NEraseDefine.h"
#include "match3/rules/NEraseFlow.h"
#include "match3/rules/NMsgUtil.h"
#include "match3/rules/NPatternHelper.h"
#include "match3/rules/RuleEvents.h"
#include "match3/rules/SpawnPickers.h"
#include "tables/ConfigTables.h"

// Goes through the cells of the message in order. A cell's element gets the message first, and
// only then are follow-ups for its other levels and its neighbours added, as patterns of the same
// response. Cells outside the map are skipped.
void NEraseFlow::DealOnePattern(const NEraseMsg& message, NEraseMsgResponse& response) {
    const bool tellsNeighbors = NMsgUtil::ShouldNotifyNeighbor(message.msg);
    const bool tellsOtherLevels = NMsgUtil::ShouldNotifyOtherLv(message.msg);
    const bool isPassedOn = NMsgUtil::ShouldMsgPassed(message.msg);
    PlayList<NCoordinate> neighbors(map->play);
    int color = 0;
    for (NCoordinate co : message.elements) {
        const auto* cell = map->GetCell(co);
        if (!cell) continue;
        auto* element = cell->MsgTarget(message);
        // With nobody to take the message, or an element already marked as erased by a rocket, the
        // message goes on past the element if it is of a kind that is passed.
        if (!element || element->GetCommonValue(NEraseElement::ROCKET_ERASED)) {
            if (isPassedOn) NMsgUtil::MsgPassed(co, *this, response);
            continue;
        }
        NMsgUtil::SendMsg(*element, message, *this, response);
        if (tellsOtherLevels && element->pass_same_level_msg())
            response.Pattern(NPatternHelper::SameLevelPattern(*map, co, message.group_id, message.origin_group_id));
        if (tellsNeighbors && element->pass_neighbor_msg()) {
            // The whole message yields one neighbour pattern with one colour, that of the last
            // element that told its neighbours. Each neighbour is listed once, but cells of the
            // message itself are not left out: three pieces in a row in the middle of the board
            // give 11 cells, 5 in the row, 3 above and 3 below.
            color = element->color();
            for (NDirection dir : {NDirection::TOP, NDirection::BOTTOM, NDirection::LEFT, NDirection::RIGHT})
                if (map->IsAreaInside(co + dir) && !Contains(neighbors, co + dir)) neighbors.push_back(co + dir);
        }
        // An empty element receives the message and still lets it through, unlike a real piece,
        // which stops it here.
        if (isPassedOn && element->group() == NElementGroup::EMPTY) NMsgUtil::MsgPassed(co, *this, response);
    }
    if (!neighbors.empty())
        response.Pattern(NPatternHelper::NeighborPattern(neighbors, message.group_id, message.origin_group_id, color));
}

// Applies a response in a fixed order. Counters and segments come first; erases come before new
// and changed elements, so that these find their places free. The patterns stay in the response
// for the caller to queue. The result refers to the response's own list, so it lasts only until
// that is cleared or reused.
const std::vector<NEraseElement*>& NEraseFlow::PlayRsp(NEraseMsgResponse& response) {
    CountResponse(response);
    timeline.NoteChange();
    for (const auto& [co, ticks] : response.blockCells) timeline.InsertCellBlockSegment(co, ticks);
    for (const auto& delay : response.delays) timeline.InsertDelaySegment(delay.callBack, delay.segCount);
    for (const auto& [co, ticks] : response.PreEraseDatas) timeline.InsertCellIgnoreSegment(co, ticks);
    for (const auto& plane : response.rocketTarget)
        timeline.InsertRocketTargetSegment(plane.co, plane.segCount, plane.element);

    // An element in the list may have left the board since the handler named it. It is erased only
    // if the map still holds that very element at its place, so nothing is counted or collected
    // twice.
    bool isBorderGone = false;
    for (auto* element : response.erases)
        if (map->GetElement(element->coordinate, element->layer(), element->shape) == element) {
            EraseElement(*element);
            isBorderGone |= element->group() == NElementGroup::PACKING_BOX_BORDER;
        }
    // These are just counted by the creator and taken off: no currency, no statistics, no charging
    // of the energy bomb and no message to the other layers.
    for (auto* element : response.rulerErases) {
        map->creator.CountEraseElement(element->name(), element->isCycleDrop);
        TakeOff(*element);
    }
    if (isBorderGone) map->UpdatePackingBoxHasBorder();
    for (const auto name : response.targets) Collect(name);
    for (const auto& [from, to] : response.swaps) runtime.goal.SwapElement(from, to);

    // Callbacks may add animations to the response.
    for (const auto& gen : response.gens) GenerateElement(gen, response);
    for (const auto& modify : response.modifes) ModifyElement(modify, response);
    // What falls, and where to, hangs on covers and pieces alike.
    if (!response.erases.empty() || !response.rulerErases.empty() || !response.created.empty()) map->DirtyMapDrop();
    // Comes after all collecting above, so an area completed by this response is noticed at once.
    CheckDecorationAreas();
    AddAnim(std::move(response.anims));
    // A container that was moved from has no promised content. Clearing it makes sure that no
    // animation is added twice.
    response.anims.clear();
    return response.created;
}

// --- Counters ----------------------------------------------------------------------------------------------------

// Whether the play counts for the battle pass and its tasks.
bool NEraseFlow::IsCounted() const { return !isEditor && IsMainLevel(runtime.gameMode); }

// The level score and the tracking go on in bonus mode, told apart by the flag. What follows the
// early return, the battle pass and the event score, counts only before it.
void NEraseFlow::CountResponse(const NEraseMsgResponse& response) {
    const bool inBonus = isInBonusMode();
    runtime.IncreaseLevelScore(response.levelScore);
    runtime.IncreaseSpecial(response.genSpecials, inBonus);
    runtime.TrackingActivate(response.trackingActivate, inBonus);
    runtime.ColorEraseGenSpecial(response.colorEraseGens, inBonus);
    if (inBonus) return;
    if (response.isSpecialSwap && IsCounted())
        runtime.EraseStatisticsData.RecordComposeBoosterForBattlepass(response.from, response.to);
    // The editor counts the score without asking for the player's level; elsewhere it starts at
    // the level from the config.
    if (isEditor || Outside::Instance().GetLevel() >= NTableManager::GetGameConfigByID(1)->M3EnergyOpenLevel)
        runtime.IncreaseScore(response.score);
}

// One collected piece can serve the goals of the level and a decoration area together, so both are
// told.
void NEraseFlow::Collect(NElementName name) {
    runtime.goal.CollectElement(name, *map);
    map->CollectElementForDecorationArea(name);
}

// A festival and the baking event may run side by side; a piece carries what belongs to one of them.
void NEraseFlow::IncreaseCurrency(NEraseElement& element) {
    IncreaseFestivalCurrency(element);
    IncreaseBakeCakeFork(element);
}

void NEraseFlow::IncreaseFestivalCurrency(NEraseElement& element) {
    if (!element.IsFestivalCurrency()) return;
    runtime.increaseFestivalCurrency();
    Report(EraseAddFestivalCurrency());
    // The count has already gone up. Once the goals are reached, an event replaces the flight
    // animation.
    if (runtime.goal.IsTargetFinished())
        Report(EraseSyncFestivalCurrency::Create(&element));
    else
        AddAnim(prefinedAnim().FlyToCurrency(element));
}

void NEraseFlow::IncreaseBakeCakeFork(NEraseElement& element) {
    if (!element.IsBakeCakeFork()) return;
    // At the limit nothing happens at all. With a limit of 5, the sixth fork is neither counted
    // nor reported nor animated.
    if (runtime.bakeCakeForkCount >= NTableManager::GetGameConfigByID(1)->BakeCakeKnifeNum) return;
    runtime.increaseBakeCakeFork();
    Report(EraseAddBakeCakeFork());
    AddAnim(prefinedAnim().FlyToBakeCakePot(element));
}

// --- Changes of the board ----------------------------------------------------------------------------------------

void NEraseFlow::EraseElement(NEraseElement& element) {
    // Everything that depends on what the element was is settled first, and it leaves the board
    // last: the energy bomb, the events and the currency animation all still work with the element
    // in its place.
    const auto name = element.name();
    const auto group = element.group();
    const NCoordinate co = element.coordinate;
    if (!isInBonusMode() && IsCounted()) runtime.EraseStatisticsData.RecordEraseEleForBattlepass(element);
    if (group == NElementGroup::NORMAL) {
        bool charges;
        // The message means something only when the call sets charges, so it is queued under that
        // condition.
        const auto msg = NPatternHelper::EnergyBomb(*map, element, charges);
        if (charges) timeline.InsertMatchSegment(msg);
        IncreaseCurrency(element);
    } else if (NEraseDefine::IsSpecialElement(group)) {
        // In bonus mode a special piece adds to the bonus; before it, its use goes to the battle
        // pass if this play counts.
        if (isInBonusMode()) {
            runtime.IncreaseBonus(name);
            Report(EraseMagicExplore::Create(&element));
        } else if (IsCounted()) {
            runtime.EraseStatisticsData.RecordUseBoosterInM3ForBattlepass(group);
        }
    }
    runtime.IncreaseJuice(name);
    if (runtime.IncreateTourmentErase(name)) prefinedAnim().AddTournamentScore(name, co, 0);
    // The other layers of the cell learn that the object is gone.
    if (element.layer() == NElementLayer::OBJECT)
        timeline.InsertMatchSegment(NPatternHelper::CreateEraseMsg(map->play, MsgName::OBJECT_LEVEL_ERASE, co));
    // A forecast is undone afterwards, so it must not mark the button for good.
    if (group == NElementGroup::BUTTON_CHAIN && !IsForecasting)
        if (auto* button = dynamic_cast<NEraseButtonChainElement*>(&element)) button->SetReadyToErase();
    map->creator.CountEraseElement(name, element.isCycleDrop);
    TakeOff(element);
}

// The element is off the map before Collect runs, so the goals, which are handed the map, see the
// board without it.
void NEraseFlow::TakeOff(NEraseElement& element) {
    map->RemoveElement(element.coordinate, element.layer(), element.shape);
    prefinedAnim().RemoveByLogic(element);
    Collect(element.name());
}

void NEraseFlow::PutOn(NEraseElement& element, NCoordinate co) {
    // The covered cells follow from the coordinate, so it must be set before they are asked for. A
    // piece of four cells is entered in all four.
    element.SetCoordinate(co);
    for (NCoordinate covered : element.GetCoordinates()) map->SetElement(covered, element, false);
}

void NEraseFlow::GenerateElement(const NEraseMsgResponse::GenData& gen, NEraseMsgResponse& response) {
    auto* cell = map->GetCell(gen.co);
    // The condition is asked now and not when the handler queued the element, so it sees the board
    // after the erases of this response.
    if (!cell || (gen.canGenerate && !gen.canGenerate(*map, gen.co))) return;
    auto& element = *NEraseElementFactory::Create(map->play, gen.name);
    const auto* there = cell->Get(element.layer(), element.shape);
    // The same kind already lies there: nothing is placed, counted or animated, and the callback
    // does not run.
    if (there && there->name() == gen.name) return;
    if (gen.name == NElementName::JAM) cell->willGenJam = false;
    PutOn(element, gen.co);
    if (!isInBonusMode() && runtime.IncreateTourmentGen(gen.name))
        prefinedAnim().AddTournamentScore(gen.name, gen.co, 0);
    runtime.goal.GenerateElement(gen.name, *map);
    // Jam counts for a decoration area when it appears, while other pieces count when they are
    // collected.
    if (gen.name == NElementName::JAM) map->CollectElementForDecorationArea(gen.name);

    auto anims = (prefinedAnim().*(gen.anims ? gen.anims : &NPredefinedAnim::SimpleGen))(element, gen.animDelay);
    if (gen.callback) gen.callback(element);
    response.Animate(std::move(anims));
    response.created.push_back(&element);
    map->creator.CountDropElement(gen.name, false, false);
}

// Replaces an element by a new one that takes over its place, shape, parameter, fall and message
// buffer. The old one counts as erased and the new one as dropped. If the name would not change,
// nothing happens and nothing is added to the created elements.
void NEraseFlow::ModifyElement(const NEraseMsgResponse::ModifyData& modify, NEraseMsgResponse& response) {
    auto* old = modify.element;
    if (modify.toName == old->name()) return;
    const NCoordinate co = old->coordinate;
    // When the old element is no longer there to remove, whatever now lies in the object layer of
    // the cell takes its part.
    if (auto* removed = map->RemoveElement(co, old->layer(), old->shape)) {
        old = removed;
        if (old->group() == NElementGroup::NORMAL) {
            Collect(old->name());
            prefinedAnim().NormalModifyCollect(*old);
        }
        if (runtime.IncreateTourmentErase(old->name()))
            prefinedAnim().AddTournamentScore(old->name(), co, modify.animDelay);
    } else if (auto* object = map->GetElementOrEmpty(co, NElementLayer::OBJECT)) {
        old = object;
    }
    // A change ends the old piece as an erase would, so the currency it carries is paid out here.
    IncreaseCurrency(*old);
    runtime.IncreaseJuice(old->name());

    auto& element = *NEraseElementFactory::Create(map->play, modify.toName, old->param, old->shape);
    element.isCycleDrop = old->isCycleDrop;
    // A piece caught in mid-fall hands its movement on, and the new one is followed in its place.
    // Otherwise the replacement would not finish the fall.
    if (old->group() != NElementGroup::EMPTY && old->dropInfo.hasMove()) {
        element.dropInfo.Init(old->dropInfo);
        falls.Follow(element);
    }
    element.CopyMsgBuffer(*old);
    PutOn(element, co);

    auto anims = (prefinedAnim().*(modify.anims ? modify.anims : &NPredefinedAnim::ModifyWithCfg))(*old, element,
                                                                                                   modify.animDelay);
    if (modify.callback) modify.callback(element);
    // Set after the callback, so this state holds whatever the callback wrote there.
    element.SetCommonValue(NEraseElement::MATCHING_STATE, static_cast<int>(MatchingState::Modify));
    response.Animate(std::move(anims));
    response.created.push_back(&element);
    map->creator.CountEraseElement(old->name(), old->isCycleDrop);
    map->creator.CountDropElement(element.name(), element.isCycleDrop, element.group() == old->group());
}

// --- Decoration areas --------------------------------------------------------------------------------------------

void NEraseFlow::CheckDecorationAreas() {
    constexpr uint32_t openingTime = 75;
    for (auto& area : map->decorationAreaList) {
        if (area.isFinishedByLogic || area.isInDelaySegment || !area.IsFinished()) continue;
        // PlayRsp checks the areas each time it runs. The mark keeps it from queuing a second
        // opening during the 75 ticks of delay.
        area.isInDelaySegment = true;
        // The callback keeps a reference to the area, so the list must not move its entries before
        // the delay has run out.
        timeline.InsertDelaySegment([this, &area] { OpenDecorationArea(area); }, openingTime);
    }
}

void NEraseFlow::OpenDecorationArea(DecorationArea& area) {
    map->OpenDecorationArea(area);
    prefinedAnim().OpenDecorationArea(area);
    // Opening an area changes the board outside any response, so the falls must be worked out
    // again, and the flow must stop waiting for the player.
    map->DirtyMapDrop();
    waitingForInput = false;
    for (const auto& line : NMapPickeUtil::GetPhoneLines(*map)) {
        // The first phone decides for its whole line whether it belongs to the area.
        if (!area.IsInDecorateArea(line[0]->coordinate)) continue;
        for (auto* phone : line) {
            // The phones start counting from the move at which they are uncovered, not from the
            // start of the play.
            phone->currentRound = operationRound();
            if (phone->state == NErasePhoneElement::PhoneState::Enable)
                AddAnim(prefinedAnim().SyncPhoneState(*phone, false));
        }
    }
}
