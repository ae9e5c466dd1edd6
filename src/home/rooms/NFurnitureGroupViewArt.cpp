// The furniture of a place: which piece it shows, and how that appears.
#include <cmath>

#include "core/scene/SceneUtils.h"
#include "core/text/StringUtils.h"
#include "core/time/BehaviourExt.h"
#include "core/time/NTimerManager.h"
#include "core/time/RoutineManager.h"
#include "engine/animation/Tween.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/scene/IdleTime.h"
#include "engine/scene/Time.h"
#include "engine/template/Template.h"
#include "engine/ui/Image.h"
#include "engine/ui/ViewMask.h"
#include "home/main/ShownHome.h"
#include "home/rooms/FurnitureTags.h"
#include "home/rooms/NFurnitureGroupView.h"
#include "home/rooms/NRoomData.h"
#include "home/rooms/NRoomView.h"
#include "resources/NResourceManager.h"
#include "resources/NResourceManagerEx.h"
#include "tables/HomeTables.h"
#include "ui/SoundEvents.h"
#include "userdata/queries/Furniture.h"

// clear is white with no alpha, not black, so a fade from one to the other changes nothing but the
// alpha.
static constexpr Color white{1, 1, 1, 1}, clear{1, 1, 1, 0};

// The newest child is the one that counts: ShowPreviousBehind puts an old piece at index 0 under
// the same parent, and the current piece must still be the one found here.
static Ref<SceneObject> LastChild(const Ref<SceneObject>& object) {
    return object && object->ChildCount() > 0 ? &object->Child(object->ChildCount() - 1) : nullptr;
}
// Gives null both when the child is missing and when it has no Image. SetColor and SetShown accept
// that, so callers can pass the result straight on.
static Ref<Image> ImageOf(const SceneObject& art, const char* name) {
    const auto child = art.Find(name);
    return child ? child->GetComponent<Image>() : nullptr;
}
// What moves on a picture comes and goes with it.
static void SetColor(const Ref<Image>& image, const Color& color) {
    if (!image) return;
    // Nested parts take over just the alpha and keep their own tint, while the image itself gets
    // the whole colour.
    for (const auto& part : image->sceneObject().GetComponentsInChildren<Image>(true)) part->color.a = color.a;
    image->color = color;
}
static void SetShown(const Ref<Image>& image, bool isShown) {
    if (image) image->sceneObject().SetActive(isShown);
}

// The action may use this view freely, as it is bound to it. A piece can be replaced while the
// timer runs, though, so an action that needs one must hold a Ref to it and test that.
void NFurnitureGroupView::After(float seconds, std::function<void()> action) {
    NTimerManager::Instance()->ScheduleTimedCallback(seconds, Bind(this, [action = std::move(action)] {
                                                         action();
                                                         return true;
                                                     }));
}

// --- Which furniture ------------------------------------------------------------------------------------------------

TableRow<NTableFurniture> NFurnitureGroupView::GetFurnitureEntry() const {
    // The record is looked up on each call and may be missing, in which case the row is empty and
    // SetFurniture clears the place.
    const auto data = GetData();
    if (!data || !data->entry()) return {};
    if (const auto chosen = data->decoratedFurnitureEntry()) return chosen;
    // Reached when the place counts as decorated but no chosen row was found. In somebody else's
    // home that still gives a decorated piece; in the player's own home it falls through to the
    // default.
    if (data->decorated() && !ShownHome::Get().isOwn) return data->getDecoratedFurnitureEntry(1);
    return NTableManager::GetFurnitureByID(data->entry()->DefaultShow);
}

// An empty row gives an empty list. Blank entries are left out and later ones move up, so the
// position in the result, not the table index, decides which of addOnsRoots a part goes to:
// entries a, blank, b give a for root 0 and b for root 1.
static std::vector<std::string> AddOnsOf(TableRow<NTableFurniture> furniture) {
    std::vector<std::string> paths;
    for (int i = 0; furniture && i < furniture->ArtResAddonsCount; ++i)
        if (const std::string& path = furniture->GetArtResAddonsByIndex(i); !GameUtils::IsConfigStringNull(path))
            paths.push_back(path);
    return paths;
}

void NFurnitureGroupView::SetFurniture(TableRow<NTableFurniture> furniture, EffectType playEffect) {
    // A row passed in wins. With neither that nor one from GetFurnitureEntry the place is emptied
    // without an effect.
    if (!furniture) furniture = GetFurnitureEntry();
    if (furniture)
        SetFurnitureByName(furniture->ArtRes, AddOnsOf(furniture), true, playEffect);
    else
        SetFurnitureByName("", {}, false, EffectType::NONE);
}

// Without a record nothing changes here, whereas SetFurniture would show the given row or empty
// the place.
void NFurnitureGroupView::UpdateDecoratedFurniture(TableRow<NTableFurniture> furniture, EffectType playEffect) {
    if (GetData()) SetFurniture(furniture, playEffect);
}

void NFurnitureGroupView::SetToDefaultFurniture() {
    const auto group = groupEntry();
    if (!group) return;
    const auto furniture = NTableManager::GetFurnitureByID(group->DefaultShow);
    // The false matters: ShowNotReadyFurniture calls this method, and with true a default piece
    // that is itself still to come would send the two calling each other without end.
    SetFurnitureByName(furniture ? furniture->ArtRes : "", AddOnsOf(furniture), false, EffectType::NONE);
}

void NFurnitureGroupView::ShowPreviewDecoratedFuniture(const std::string& previewRes, EffectType playEffect) {
    if (!GetData()) return;
    const auto furniture = GetFurnitureEntry();
    // An empty preview goes back to the art of the current furniture. The further parts come from
    // the current furniture in both cases, since a preview is no more than one path.
    const std::string path = previewRes.empty() && furniture ? furniture->ArtRes : previewRes;
    SetFurnitureByName(path, AddOnsOf(furniture), !path.empty(), path.empty() ? EffectType::NONE : playEffect);
}

// --- Its art --------------------------------------------------------------------------------------------------------

Ref<SceneObject> NFurnitureGroupView::Art() const { return LastChild(_furnitureTrans); }

// The main piece comes first. Roots without a child are skipped, so an index in this list is not
// an index into addOnsRoots. The pointers are plain ones, meant for use at once and not for
// keeping in a timer.
std::vector<SceneObject*> NFurnitureGroupView::AllArt() const {
    std::vector<SceneObject*> all;
    if (const auto art = Art()) all.push_back(art.Get());
    for (const auto& root : addOnsRoots)
        if (const auto art = LastChild(root)) all.push_back(art.Get());
    return all;
}

// None stands for three cases: no art yet, art without the component, and art whose component says
// None. PlayFirstTimeAnim has to tell them apart and therefore asks for the component as well.
NFurEffectType NFurnitureGroupView::Kind() const {
    const auto type = Art() ? Art()->GetComponent<NFurnitureEffectType>() : nullptr;
    return type ? type->effectType : NFurEffectType::None;
}

void NFurnitureGroupView::ClearArt() {
    GameUtils::RemoveAllChildrenImmediate(_furnitureTrans);
    for (const auto& root : addOnsRoots) GameUtils::RemoveAllChildrenImmediate(root);
    _furnitureImage = {};
    // The images are emptied but their number stays, because ShowAddOn writes into this vector by
    // index after ShowArt has cleared it.
    _addOnsImages.assign(_addOnsImages.size(), {});
}

// The way by which every change of furniture goes. It compares the path with the current one,
// falls back if the art is still to come, and otherwise empties the place, replays the effect, or
// creates the art through ShowArt and ShowAddOn, at once or later depending on the state of the
// resource.
void NFurnitureGroupView::SetFurnitureByName(const std::string& resPath, const Paths& addOns, bool notReadyFallback,
                                             EffectType playEffect) {
    InitComponent();
    // Must be worked out before _curFurnitureName is overwritten below.
    const bool isChanged = resPath != _curFurnitureName;
    _downloadingBundleName.clear();
    const auto state = resPath.empty() ? NResourceStatus::None : NResourceManagerEx::CheckAssetState(resPath);
    // Returns before the name is stored, so the wanted path does not become the current one. When
    // it is asked for again after the download, it still counts as a change and its art is made.
    if (IsStillToCome(state) && notReadyFallback) return ShowNotReadyFurniture(resPath);

    if (_downloadingButtonTrans) _downloadingButtonTrans->DestroyNow();  // nothing is missing any more

    // These three are set before any art is made: the late callbacks compare with the name,
    // ChangeTemplate reads it too, PlayAppearFx asks HasAddOns, and ShowAddOn needs a slot for
    // each index.
    _curFurnitureName = resPath;
    _curAddOns = addOns;
    _addOnsImages.resize(addOns.size());
    if (resPath.empty()) {
        ClearArt();
        return _furnitureTrans->SetActive(false);
    }
    if (!isChanged) {  // only its effect plays again
        ShowArt({}, false, playEffect);
    } else if (state == NResourceStatus::BundleUnuse) {
        // Whoever asks last gets his furniture, whichever comes last.
        const auto whenCurrent = [this, resPath](std::function<void(Ref<SceneObject>)> show) {
            return [self = Ref<NFurnitureGroupView>(this), resPath, show = std::move(show)](Ref<SceneObject> art) {
                // If A is asked for and then B, the name is B when A arrives, so A is destroyed
                // instead of covering B. The same happens to art that arrives after the view has
                // gone, as it would otherwise belong to nobody.
                if (self && self->_curFurnitureName == resPath)
                    show(art);
                else if (art)
                    art->Destroy();
            };
        };
        using Manager = NResourceManager;
        Manager::CreateAsync<SceneObject>(resPath,
                                          whenCurrent([=, this](auto art) { ShowArt(art, true, playEffect); }));
        for (int i = 0; i < static_cast<int>(addOns.size()); ++i)
            Manager::CreateAsync<SceneObject>(addOns[i],
                                              whenCurrent([=, this](auto art) { ShowAddOn(art, i, playEffect); }));
    } else {
        ShowArt(NResourceManager::CreateSync<SceneObject>(resPath), true, playEffect);
        for (int i = 0; i < static_cast<int>(addOns.size()); ++i)
            ShowAddOn(NResourceManager::CreateSync<SceneObject>(addOns[i]), i, playEffect);
    }
    if (addOnsRoots.empty()) return;
    // Waits a frame so that parts created in this call are under their roots before the masks look
    // at them.
    RoutineExtensions::ExecuteNextFrame(Bind(this, [this] {
        for (const auto& root : addOnsRoots) RefreshFurnitureMask(root, false);
    }));
}

// With isChanged false the art argument is ignored and the piece that stands there is kept; just
// the effect runs. The effect comes last because it finds the piece through Art and AllArt.
void NFurnitureGroupView::ShowArt(Ref<SceneObject> art, bool isChanged, EffectType playEffect) {
    _furnitureTrans->SetActive(true);
    if (isChanged) {
        // The flag has to be lowered before the call, since SetIconVisible does nothing while it
        // is up.
        if (std::exchange(pauseUpdateIcon, false)) SetIconVisible(false, false, false);
        ClearArt();
        Ref<Image> shadow;
        if (art) _furnitureImage = ChangeTemplate(*art, shadow, *_furnitureTrans);
        // Hidden until PlayFirstTimeFx brings it in; otherwise the piece could be seen in full
        // before its fade starts.
        if (playEffect == EffectType::FIRSTTIME) {
            SetColor(_furnitureImage, clear);
            SetColor(shadow, clear);
        }
        // The new piece has not been tinted yet. It starts from the same resting light that
        // StopImageBreathingAnim leaves, until the next refresh of the pulse.
        if (_furnitureImage && _breathing) SetTint(0.5f);
    }
    if (playEffect == EffectType::FIRSTTIME)
        PlayFirstTimeFx();
    else if (playEffect != EffectType::NONE)
        PlayAppearFx(playEffect);
}

// Runs after ShowArt when the parts are made in the same call, so an effect that ShowArt started
// at once has not seen them. The index must be below the size that SetFurnitureByName gave
// _addOnsImages.
void NFurnitureGroupView::ShowAddOn(Ref<SceneObject> art, int index, EffectType playEffect) {
    const auto root = index < static_cast<int>(addOnsRoots.size()) ? addOnsRoots[index] : nullptr;
    if (!root) {
        LogError("The place {0} has no room for more than {1} parts of a piece", groupName(), addOnsRoots.size());
        if (art) art->Destroy();
        return;
    }
    GameUtils::RemoveAllChildrenImmediate(root);
    Ref<Image> shadow;
    const auto image = art ? ChangeTemplate(*art, shadow, *root) : nullptr;
    _addOnsImages[index] = image;
    // A part without an image stays under its root, for instance to serve as a mask; it simply has
    // nothing to tint or fade.
    if (!image) return LogInfo("[NFurnitureGroupView] furniture addons maybe mask:{0}", groupName());
    // With forcePlayFirstTimeFx the first-time effect does not wait for the parts. Hiding them
    // here would then leave them hidden, as nothing comes afterwards to show them.
    if (playEffect != EffectType::FIRSTTIME || forcePlayFirstTimeFx) return;
    SetColor(image, clear);
    SetColor(shadow, clear);
}

void NFurnitureGroupView::ShowNotReadyFurniture(const std::string& assetName) {
    const auto group = groupEntry();
    if (!group) return;
    if (group->IsUseDefault == 1)
        SetToDefaultFurniture();
    else
        SetFurnitureByName("", {}, false, EffectType::NONE);
    // Has to follow the calls above: they go through SetFurnitureByName, which destroys the
    // downloading button and clears _downloadingBundleName. Set any earlier, both would be lost.
    AddDownloadingIconButton();
    const auto bundle = NResourceManagerEx::Instance().GetResourceInfoForAssetName(assetName);
    if (bundle) _downloadingBundleName = bundle->name.FullName();
}

// Puts a piece in its place, and makes a button of it.
Ref<Image> NFurnitureGroupView::ChangeTemplate(SceneObject& art, Ref<Image>& shadow, SceneObject& root) {
    art.SetParent(&root, false);
    art.SetActive(true);
    const bool isMain = &root == _furnitureTrans.Get();
    if (const auto info = art.GetComponent<NFurnitureInfo>()) {
        // The main piece moves the whole place, a further part just its own root.
        RectTransform& rect = (isMain ? sceneObject() : root).MakeRect();
        const Vector2 from = rect.AnchoredPosition(), to{info->PositionInfo.x, info->PositionInfo.y};
        rect.SetAnchoredPosition(to);
        for (const char* mark : {"outline_button", "icon_button"})  // those stay where they are
            if (const auto child = isMain ? sceneObject().Find(mark) : nullptr)
                child->MakeRect().SetAnchoredPosition(child->FindRect()->AnchoredPosition() + from - to);
    }
    const auto image = ImageOf(art, "image");
    shadow = ImageOf(art, "shadow");
    if (const auto effect = art.Find("fx")) effect->SetActive(false);
    if (!image) return {};

    // Must come before the loop below, which takes parts out from under the image, where this
    // search would no longer find them.
    for (const auto& part : image->sceneObject().GetComponentsInChildren<Image>(true))
        if (part->takesTouches) AddButton(part->sceneObject(), true);
    // Tagged parts become siblings right after the image, which also takes them out of its fades
    // and tints. Going backwards keeps the indices valid while children leave, and keeps their
    // order: of a, b, c first c is put after the image, then b before c, then a before b.
    for (int i = image->sceneObject().ChildCount() - 1; i >= 0; --i) {
        SceneObject& part = image->sceneObject().Child(i);
        const auto tag = part.GetComponent<NFurnitureImgTag>();
        if (!tag || tag->isAnimImg == NFurnitureImgTag::InitedBool::True) continue;
        part.SetParent(&art);
        part.SetSiblingIndex(image->sceneObject().SiblingIndex() + 1);
    }
    if (const auto click = art.Find("click")) AddButton(*click, false);

    // While a complete room is shown, its effect reveals it.
    const auto type = art.GetComponent<NFurnitureEffectType>();
    const auto kind = type ? type->effectType : NFurEffectType::None;
    using enum NFurEffectType;
    const bool isSweeping = kind == Floor || kind == Wall || kind == Rug || kind == DecoWall;
    if (isSweeping && _roomView && _roomView->IsPlayingRoomFinish() &&
        !NGameTableTools::IsDeafultFurniture(groupId, _curFurnitureName))
        SetShown(image, false);
    return image;
}

// A part of a piece may bring its own mask; the place's then stays out of the way.
void NFurnitureGroupView::RefreshFurnitureMask(Ref<SceneObject> addOnsRoot, bool removeAllChild) const {
    const auto mask = addOnsRoot ? addOnsRoot->GetComponent<ViewMask>() : nullptr;
    if (!mask) return;
    // Also protects the next line: when there is no child, isEmpty is true and Child(0) is not
    // asked for.
    const bool isEmpty = removeAllChild || addOnsRoot->ChildCount() == 0 || !addOnsRoot->Child(0).IsActiveSelf();
    mask->SetEnabled(isEmpty || !addOnsRoot->Child(0).GetComponentInChildren<ViewMask>(true));
}

// Timers and clips may have left a piece inactive or transparent when the view was switched off,
// so both are undone here for the main piece and its parts.
void NFurnitureGroupView::OnEnabled() {
    if (_animationing) Reveal();
    for (const SceneObject* art : AllArt())  // an effect may have been cut off
        for (const char* part : {"image", "shadow"}) {
            SetShown(ImageOf(*art, part), true);
            SetColor(ImageOf(*art, part), white);
        }
}

// --- How it appears -------------------------------------------------------------------------------------------------

void NFurnitureGroupView::PlayAppearFx(EffectType playEffect) {
    static constexpr float untilSweep = 0.7f;
    const auto play = [this] { PlayUnfoldAnim(Kind()); };
    // ShowArt calls this before the further parts are created in the same call. Leaving it to the
    // timer lets PlayUnfoldAnim find them in AllArt.
    if (HasAddOns())
        After(0, play);
    else
        play();
    // The delay counts from this call, not from the start of the clip, which itself begins 0.1
    // seconds later in PlayUnfoldAnimForSpecificTransform.
    const auto playLater = [this](const char* sound) {
        After(untilSweep, [this, sound] { Send(PlaySound::Create(sound)); });
    };
    switch (Kind()) {
        case NFurEffectType::Floor:
        case NFurEffectType::Rug:
            return playLater("ui_fur_floor");
        case NFurEffectType::Wall:
        case NFurEffectType::DecoWall:
            return playLater("ui_fur_wall");
        default:
            // NO_SOUND silences this sound alone; the floor and wall sounds above are played
            // regardless of it.
            if (playEffect != EffectType::NO_SOUND) Send(PlaySound::Create("ui_furniture_buy"));
    }
}

void NFurnitureGroupView::PlayUnfoldAnim(NFurEffectType kind) {
    // The kind of the main piece is used for its further parts as well, whatever they say
    // themselves, so that all move together.
    for (SceneObject* art : AllArt()) PlayUnfoldAnimForSpecificTransform(*art, kind);
}

// Kinds without a clip give an empty path. PlayClip is called just for those that have one, so a
// new kind that plays a clip needs its case here too.
static const char* GetClipPath(NFurEffectType kind) {
    switch (kind) {
        case NFurEffectType::Bounce:
            return "Rooms/Common/effect/change2_small";
        case NFurEffectType::Floor:
        case NFurEffectType::Wall:
        case NFurEffectType::Rug:
        case NFurEffectType::DecoWall:
            return "Rooms/Common/effect/change1_wall";
        case NFurEffectType::BigFurniture:
            return "Rooms/Common/effect/change2_big";
        case NFurEffectType::Window:
            return "Rooms/Common/effect/change3_window";
        default:
            return "";
    }
}

static void PlayClip(SceneObject& art, const char* name, NFurEffectType kind) {
    auto& player = GameUtils::GetOrAddComponent<ClipPlayer>(art);
    player.AddClip(name, Clip::Load(GetClipPath(kind)));
    player.Play(name);
}

// The burst of light of a piece; the one that is there already, if it has any.
static Ref<SceneObject> ShowBurst(SceneObject& art, NFurEffectType kind, float foldFactor) {
    const auto props = art.GetComponentInChildren<NFurnitureAppearEffectProps>(true);
    if (!props) return {};
    // May give nothing, in which case an effect already under the parent of the props is used. If
    // there is none either, the result is null, which keepBurst accepts.
    Ref<SceneObject> burst = props->GenerateFurnitureAppearEffect(kind);
    if (!burst) {
        const auto known = props->sceneObject().Parent()->GetComponentInChildren<NFurnitureAppearEffect>(true);
        if (known) burst = &known->sceneObject();
    }
    const auto effect = burst ? burst->GetComponent<NFurnitureAppearEffect>() : nullptr;
    // A factor of 0 leaves the material as it is; the sweeping kinds and windows pass 1.
    if (effect && effect->appear && foldFactor > 0) effect->appear->material.Own().SetFloat("_FoldFactor", foldFactor);
    if (burst) burst->SetActive(true);
    return burst;
}

// Starts the effect of one piece and returns; the rest happens in timers. These hold the piece by
// Ref, because the player may choose another one before they fire.
void NFurnitureGroupView::PlayUnfoldAnimForSpecificTransform(SceneObject& art, NFurEffectType kind) {
    static constexpr float untilStart = 0.1f, fadeIn = 0.2f, lifetime = 3;
    const auto image = ImageOf(art, "image"), shadow = ImageOf(art, "shadow");
    // Takes the burst away after 3 seconds and resets the props 0.1 seconds later. For a wall,
    // whose burst starts 0.1 seconds after the call, the reset comes at about 3.2 seconds.
    const auto keepBurst = [this, piece = Ref<SceneObject>(&art)](Ref<SceneObject> burst) {
        After(lifetime, [this, piece, burst] {
            if (burst) burst->Destroy();
            After(untilStart, [piece] {
                const auto props = piece ? piece->GetComponentInChildren<NFurnitureAppearEffectProps>(true) : nullptr;
                if (props) props->Reset();
            });
        });
    };
    using enum NFurEffectType;
    switch (kind) {
        case Shining:
            return keepBurst(ShowBurst(art, Shining, 0));
        case Bounce:
        case BigFurniture:
            return After(0, [piece = Ref<SceneObject>(&art), kind, keepBurst] {
                if (!piece) return;
                keepBurst(ShowBurst(*piece, None, 0));
                PlayClip(*piece, "change_fur", kind);
            });
        case Floor:
        case Wall:
            ShowPreviousBehind();
            [[fallthrough]];
        case Rug:
        case DecoWall:
            // Keeps the new piece out of sight for the 0.1 seconds until its clip starts. A window
            // skips this and stays visible until then.
            SetColor(image, {0, 0, 0, 0});
            SetColor(shadow, {0, 0, 0, 0});
            [[fallthrough]];
        case Window:
            return After(untilStart, [piece = Ref<SceneObject>(&art), image, shadow, kind, keepBurst] {
                if (!piece) return;
                for (const auto& each : {image, shadow}) {  // the clip shows them
                    SetShown(each, false);
                    // The colour was made transparent above, so it has to be restored for the clip
                    // to have something to show. As the object is inactive by now, this causes no
                    // flash.
                    SetColor(each, white);
                }
                keepBurst(ShowBurst(*piece, None, 1));
                PlayClip(*piece, "change_wall", kind);
            });
        case FirstTime:
            for (const auto& each : {image, shadow}) {
                if (!each) continue;
                each->color = clear;
                Tween(*each).Run(fadeIn, [each](float part) { SetColor(each, {1, 1, 1, part}); });
            }
            return;
        case None:
            return;
    }
}

// A new wall comes in over the old one.
void NFurnitureGroupView::ShowPreviousBehind() {
    static constexpr float untilCovered = 1.2f;
    const auto group = groupEntry();
    auto previous = NTableManager::GetFurnitureByID(_lastFurId);
    if (!previous && group) previous = NTableManager::GetFurnitureByID(group->DefaultShow);
    const bool isSeen = previous && IsActiveAndEnabled();
    const auto art = isSeen ? Template::Instantiate(previous->ArtRes, _furnitureTrans.Get()) : nullptr;
    if (!art) return;
    // Index 0 draws it behind and also keeps the new piece the last child, which is what Art takes
    // for the current one.
    art->SetSiblingIndex(0);
    // In game time, as the clip: after a slow frame there would be nothing behind it.
    BehaviourExt::Delay(*this, untilCovered, [art] {
        if (art) art->Destroy();
    });
}

void NFurnitureGroupView::PlayFirstTimeFx() {
    // Waits for the further parts, as PlayAppearFx does. With forcePlayFirstTimeFx they are left
    // out of the fade, which is why ShowAddOn does not hide them then.
    if (HasAddOns() && !forcePlayFirstTimeFx)
        After(0, [this] { PlayFirstTimeAnim(); });
    else
        PlayFirstTimeAnim();
}

void NFurnitureGroupView::PlayFirstTimeAnim() {
    static constexpr float untilLight = 0.3f;
    using enum NFurEffectType;
    const auto kind = Kind();
    // Kinds that are not listed, such as Bounce or Rug, and pieces without the component fade in
    // instead.
    const bool isThereAtOnce =
        Art() && Art()->GetComponent<NFurnitureEffectType>() &&
        (kind == None || kind == Shining || kind == Floor || kind == Wall || kind == Window || kind == FirstTime);
    if (!isThereAtOnce) {
        PlayUnfoldAnim(FirstTime);
        // The fade takes 0.2 seconds, so the light starts once it is over.
        return After(untilLight, [this] { PlayImageBreathingAnim(); });
    }
    for (const SceneObject* art : AllArt())
        for (const auto& image : art->GetComponentsInChildren<Image>(true)) image->color = white;
    PlayImageBreathingAnim();
}

// --- The light of what is selected ----------------------------------------------------------------------------------

void NFurnitureGroupView::SetSelected(bool selected) {
    // Stored even when there is no image yet, since PlayImageBreathingAnim reads it when the
    // first-time effect of a later piece ends.
    _isSelected = selected;
    if (!_furnitureImage) return;
    if (selected)
        PlayImageBreathingAnim();
    else
        StopImageBreathingAnim();
}

void NFurnitureGroupView::ShowFurnitureOutline(bool) {
    if (_furnitureImage) PlayImageBreathingAnim();
}

void NFurnitureGroupView::PlayImageBreathingAnim() {
    if (!_isSelected) return;
    // The start time is set just when the pulse begins, so calling this again while it runs does
    // not throw the light back to its beginning.
    if (!std::exchange(_breathing, true)) _startBreathingTime = Time::steady;
    RefreshFurnitureBreathingAnim();
}

void NFurnitureGroupView::StopImageBreathingAnim() {
    _breathing = false;
    // The resting light, the same that ShowArt gives a new piece.
    SetTint(0.5f);
}

void NFurnitureGroupView::OnUpdate() {
    if (_breathing && IdleTime::delta > 0) RefreshFurnitureBreathingAnim();
}

void NFurnitureGroupView::RefreshFurnitureBreathingAnim() {
    const auto art = _furnitureImage ? _furnitureImage->sceneObject().Parent() : nullptr;
    const auto type = art ? art->GetComponent<NFurnitureEffectType>() : nullptr;
    if (!type) return;
    constexpr float half = BREATHING_INTERVAL / 2;
    // The phase comes from the clock and is not added up frame by frame, so frames without a
    // refresh do not slow the pulse.
    const auto part = static_cast<float>(std::fmod(Time::steady - _startBreathingTime, BREATHING_INTERVAL));
    // Rises and falls evenly over 1.8 seconds: at 0 the share is 1 - 0.9 / 0.9 = 0, the begin
    // factor; at 0.45 it is 0.5; at 0.9 it is 1, the end factor; at 1.35 it is 0.5 again.
    SetTint(Lerp(type->highlightBeginFactor, type->highlightEndFactor, 1 - std::abs(half - part) / half));
}

// Reaches the images and what is nested in them. Shadows and the parts that ChangeTemplate moved
// out beside the image keep their light.
void NFurnitureGroupView::SetTint(float light) {
    const auto set = [&](const Ref<Image>& image) {
        if (!image) return;
        for (const auto& part : image->sceneObject().GetComponentsInChildren<Image>(true))
            part->material.Own().SetColor("_TintColor", {light, light, light, 0.5f});
    };
    set(_furnitureImage);
    for (const auto& image : _addOnsImages) set(image);
}
