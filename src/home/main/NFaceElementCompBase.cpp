/*
 * Finds, shows, hides and animates the counters and buttons around a screen, each picked by a type
 * flag. One static table pairs each flag with the member that holds its element, and the lists of
 * elements are built from it, so a new counter has to be entered there. Those lists may hold empty
 * references, so each loop tests before use. When a popup opens, the view hides the elements it
 * names and moves the others away; the close event reverses both, with the set from the opening
 * kept in between.
 */
#include "home/main/NFaceElementCompBase.h"

#include <stdexcept>

#include "core/time/BehaviourExt.h"
#include "core/time/NTimerManager.h"
#include "engine/base/Log.h"
#include "engine/scene/Transform.h"
#include "engine/template/TemplateType.h"
#include "home/main/FaceElementEvents.h"
#include "home/main/NMainDialogUiElement.h"
#include "resources/NResourceManager.h"

DESCRIBE(NFaceElementCompBase::DynamicPosition) {
    FIELD(Type);
    FIELD(Root);
}
DESCRIBE(NFaceElementCompBase) {
    OPTIONAL_FIELD(UiCoin);
    OPTIONAL_FIELD(UiGem);
    OPTIONAL_FIELD(UiFestival);
    OPTIONAL_FIELD(UiTicket);
    OPTIONAL_FIELD(UiEnergy);
    OPTIONAL_FIELD(UiBeauty);
    OPTIONAL_FIELD(UiStep);
    OPTIONAL_FIELD(UiMatch);
    OPTIONAL_FIELD(uIExtraLevelEnergy);
    OPTIONAL_FIELD(UIMapEnergy);
    OPTIONAL_FIELD(UIMenu);
    FIELD(OtherElements);
    FIELD(ElementPositions);
}
DESCRIBE(NFaceElementView) {}

void NFaceElementCompBase::OnWake() {
    // Both handlers are pure virtual in this class, so the lambdas reach whatever the derived
    // class does.
    Listen<PlayFaceElementAnimationWhenUIOpen>([this](const auto& e) { OnPlayFaceElementAnimationWhenUiOpen(e); });
    Listen<PlayFaceElementAnimationWhenUIClose>([this](const auto& e) { OnPlayFaceElementAnimationWhenUiClose(e); });
}

// By type ---------------------------------------------------------------------------------------------------------

const NFaceElementCompBase::Slot NFaceElementCompBase::slots[] = {
    {FaceElementTypes::Currency_Coin, &NFaceElementCompBase::UiCoin},
    {FaceElementTypes::Currency_Gem, &NFaceElementCompBase::UiGem},
    {FaceElementTypes::Currency_Festival, &NFaceElementCompBase::UiFestival},
    {FaceElementTypes::Currency_Ticket, &NFaceElementCompBase::UiTicket},
    {FaceElementTypes::Currency_Energy, &NFaceElementCompBase::UiEnergy},
    {FaceElementTypes::Currency_Beauty, &NFaceElementCompBase::UiBeauty},
    {FaceElementTypes::Challenge_Step, &NFaceElementCompBase::UiStep},
    {FaceElementTypes::Match_Booster, &NFaceElementCompBase::UiMatch},
    {FaceElementTypes::Extra_Level_Energy, &NFaceElementCompBase::uIExtraLevelEnergy},
    {FaceElementTypes::Map_Energy, &NFaceElementCompBase::UIMapEnergy},
};

// Gives the address of the member itself, so DynamicSetElement can write through it. The
// comparison is exact: two flags joined match no row and give null.
auto NFaceElementCompBase::FindSlot(FaceElementTypes type) -> Element* {
    for (const Slot& slot : slots)
        if (slot.type == type) return &(this->*slot.element);
    return nullptr;
}

bool NFaceElementCompBase::HasElement(FaceElementTypes type) const {
    const auto found = GetAnimationObjects(type);
    // The size is tested first because front() on an empty vector is undefined. A set of two flags
    // yields two entries and so false, even if both elements exist.
    return found.size() == 1 && found.front();
}

auto NFaceElementCompBase::GetAnimationObjects(FaceElementTypes types) const -> std::vector<Element> {
    std::vector<Element> found;
    for (const Slot& slot : slots)
        if (Has(types, slot.type)) found.push_back(this->*slot.element);
    return found;
}

// Inverts the set and then adds the menu and the other elements, which have no type and so can't
// be excluded. Excluding Currency_Coin leaves the other slots in table order, then these.
auto NFaceElementCompBase::GetAnimationObjectsExcept(FaceElementTypes types) const -> std::vector<Element> {
    auto found = GetAnimationObjects(~types);
    found.push_back(UIMenu);
    found.insert(found.end(), OtherElements.begin(), OtherElements.end());
    return found;
}

// The first entry with exactly this type wins; without one the reference is empty and
// DynamicSetElement leaves the new element where it was created.
Ref<SceneObject> NFaceElementCompBase::GetRootByType(FaceElementTypes type) const {
    for (const auto& place : ElementPositions)
        if (place.Type == type) return place.Root;
    return {};
}

// All of them -----------------------------------------------------------------------------------------------------

void NFaceElementCompBase::AssignAllUiElement() {
    for (const auto& element : Currencys())
        if (element) element->AssignHelper();
}

void NFaceElementCompBase::SetFaceElementsVisible(bool visible) {
    for (const auto& element : Currencys())
        if (element) element->sceneObject().SetActive(visible);
}

auto NFaceElementCompBase::DynamicSetElement(const std::string& elementPath, FaceElementTypes elementType,
                                             Ref<SceneObject> targetRoot) -> Element {
    Element* slot = FindSlot(elementType);
    // Checked before anything is created, so the exception leaves no object behind.
    if (!slot) throw std::invalid_argument("elementType");
    const auto made = NResourceManager::CreateSync<SceneObject>(elementPath);
    const auto element = made ? made->GetComponent<NMainDialogUiElement>() : Element();
    if (!element) {
        LogError("{0} has no element of the main screen", elementPath);
        // The object was created but has no usable component, so it is removed again and the slot
        // keeps what it had.
        if (made) made->Destroy();
        return {};
    }
    // A root given by the caller goes before the one listed for the type.
    const auto root = targetRoot ? targetRoot : GetRootByType(elementType);
    if (root) {
        // The element becomes a sibling of the root, not its child. Only under the same parent
        // does the root's local position mean the same place.
        made->SetParent(root->Parent().Get(), false);
        made->transform().SetLocalPosition(root->transform().LocalPosition());
    }
    // Has to follow the placing, since the element takes its present position as its home.
    element->AssignHelper();
    return *slot = element;
}

// Inside a dialog -------------------------------------------------------------------------------------------------

// The counters that the popup names lie above it, on the main screen's own face, where these would be seen twice.
void NFaceElementView::OnPlayFaceElementAnimationWhenUiOpen(const PlayFaceElementAnimationWhenUIOpen& event) {
    if (!event.needMainDialogAction) return;
    // Kept because the close event may name other types than this one did.
    lent = event.exceptType;
    for (const auto& element : GetAnimationObjects(event.exceptType))
        if (element) element->sceneObject().SetActive(false);
    for (const auto& element : GetAnimationObjectsExcept(event.exceptType))
        if (element) element->actVisually(false);
}

void NFaceElementView::OnPlayFaceElementAnimationWhenUiClose(const PlayFaceElementAnimationWhenUIClose& event) {
    if (!event.needMainDialogAction) return;
    // Joins both sets and empties the stored one, so the next close doesn't bring it back again.
    // If the opening named coins and the closing gems, both stay out of the movement and appear
    // after it.
    const auto types = event.exceptType | std::exchange(lent, FaceElementTypes::None);
    for (const auto& element : GetAnimationObjectsExcept(types))
        if (element) element->actVisually(true);
    // The named elements return only when the others have had time to arrive. The joined set is
    // captured by value, as the stored one is already empty.
    BehaviourExt::Delay(*this, NMainDialogUiElement::duration, [this, types] {
        for (const auto& element : GetAnimationObjects(types))
            if (element) element->sceneObject().SetActive(true);
    });
}

void NFaceElementView::PlayAllElementAnimation(bool visible, float finishDelayTime,
                                               std::function<void()> finishCallBack) {
    for (const auto& element : Currencys())
        if (element) element->actVisually(visible);
    // The wait is the caller's own number and isn't derived from the length of the movement. An
    // empty callback is allowed.
    NTimerManager::Instance()->ScheduleTimedCallback(finishDelayTime, [callback = std::move(finishCallBack)] {
        if (callback) callback();
        return true;
    });
}
