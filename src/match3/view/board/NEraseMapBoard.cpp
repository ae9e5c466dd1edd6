/*
 * Holds the pages of a board, fits them into a piece of the screen and moves the view between
 * pages and parts. InitMap gives each map a grid; Fill then sets the scale and the resting place
 * of the content, from which the page moves are measured. Moves between pages raise _isMoving and
 * moves between parts show the mask; both are taken back before the callback runs. Positions on
 * the board are those in the element root of the current page.
 */
#include "match3/view/board/NEraseMapBoard.h"

#include "core/bus/NGameEventComponent.h"
#include "engine/template/Template.h"
#include "match3/model/NEraseManager.h"
#include "match3/view/elements/NEraseFlyElement.h"
#include "match3/view/recipes/BoardAnims.h"
#include "match3/view/recipes/NEraseTweenExtension.h"
#include "ui/SoundEvents.h"

DESCRIBE(NEraseMapBoard) {}

static constexpr float cell = NEraseDefine::CELL_SIZE;
static Ref<NEraseMapBoard> current;

NEraseMapBoard::NEraseMapBoard() = default;
NEraseMapBoard::~NEraseMapBoard() = default;
Ref<NEraseMapBoard> NEraseMapBoard::Current() { return current; }

// Set-up ----------------------------------------------------------------------------------------------------------

void NEraseMapBoard::OnWake() {
    current = this;
    _bgMaskLayer = sceneObject().Find("bg_mask");
    _bgMaskLayer->SetActive(false);
    _content = sceneObject().Find("content");
    _animPlayer = GetComponent<NAnimationPlayer>();
    _dropDriver = GetComponent<NEraseDropDriver>();
    _prefinedAnim = std::make_unique<BoardAnims>(*this);
    _input = sceneObject().GetComponentInChildren<NEraseInputBoard>(true);
    _mapGrids = {sceneObject().GetComponentInChildren<NEraseMapGrid>(true)};
}

void NEraseMapBoard::InitMap(const std::vector<NEraseMap*>& maps) {
    _currentPage = 0;
    // Only the first grid is kept, as the pattern for the others; each further map gets an
    // inactive copy.
    _mapGrids.resize(1);
    auto& first = _mapGrids[0]->sceneObject();
    for (size_t i = 1; i < maps.size(); ++i) {
        auto& page = Template::Copy(first, first.Parent().Get());
        page.SetActive(false);
        _mapGrids.push_back(page.GetComponent<NEraseMapGrid>());
    }
    // After the copying, so that the copies are taken before this call fills the first page.
    // SetUpInput reads the map of the current page and so has to wait for this, too.
    for (size_t i = 0; i < maps.size(); ++i) _mapGrids[i]->Init(*maps[i]);
    _bgMaskLayer->SetActive(maps[0]->isBigMap());
    SetUpInput(maps[0]->currentSubArea());
    NEraseFlyElement::staticOrder = 0;
}

void NEraseMapBoard::SetUpInput(const NMapArea& area) {
    const auto& map = currentMapGrid().eraseMap();
    _input->Init(map.width(), map.height(), map.isBigMap() ? map.GetMapAreaABBox(area) : map.GetMapABBox());
}

void NEraseMapBoard::FullFillMap() {
    for (const auto& grid : _mapGrids) grid->FullFillMap();
}

void NEraseMapBoard::PostInit() {
    for (const auto& grid : _mapGrids) grid->PostInit();
}

void NEraseMapBoard::FixBoardIntoRect(const RectTransform& area) {
    Fill(area.WorldBounds());
    for (const auto& shown : _mapGrids) shown->ShowLastArea();
}

void NEraseMapBoard::FollowRect(const RectTransform& area) {
    const Rect room = area.WorldBounds();
    // In a running move Fill would pull the content back to its resting place, and on a shrunken
    // board it would measure wrongly. As _room stays unchanged, a later call makes up for it.
    const bool isInPlace = !_isMoving && transform().LocalScale().x == 1;  // it shrinks behind some dialogs
    if (room == _room || !isInPlace) return;
    Fill(room);
    currentMapGrid().FitAreaMask();
}

// Pages of up to 11 x 9 cells and the parts of big ones all have cells of the same size.
void NEraseMapBoard::Fill(const Rect& room) {
    _room = room;
    const auto& grid = currentMapGrid();
    // Small pages are scaled like the usual size, so their cells don't grow. With a usual 9, 7
    // cells count as 9 and 12 as 12, but a page shown in parts counts as 9.
    const auto units = [&](int cells, int usual) {
        return static_cast<float>(cells <= usual || ShowsParts() ? usual : cells) * cell;
    };
    _contentScale = std::min(room.height / units(grid.height(), NEraseDefine::DEFAULT_MAP_H),
                             room.width / units(grid.width(), NEraseDefine::DEFAULT_MAP_W));
    _defaultContenScale =
        std::min(room.height / NEraseDefine::mapHeightInPixel, room.width / NEraseDefine::mapWidthInPixel);
    auto& place = _content->transform();
    place.SetLocalScale(_contentScale);
    place.SetPosition({room.Center().x, room.Center().y, place.Position().z});
    // Read back in local space, since MoveContent and MoveToPage add their offsets to it.
    _contentBasePos = place.LocalPosition();
}

// Moves of the view -----------------------------------------------------------------------------------------------

Tween NEraseMapBoard::MoveContent(float x, float duration) {
    // x is measured from the resting place, not from where the content is now, so 0 brings it
    // back.
    return NEraseTweenExtension::DOLocalMove(_content->transform(), {_contentBasePos.x + x, _contentBasePos.y},
                                             duration);
}

void NEraseMapBoard::DisplayMap(std::function<void()> callback) {
    if (_mapGrids.size() < 2 || _currentPage != 0) return DisplayAreas(std::move(callback));
    Wander(Bind(this, [this, callback = std::move(callback)] { DisplayAreas(callback); }));
}

// Past all pages and back.
void NEraseMapBoard::Wander(std::function<void()> callback) {
    // The callback is called without a test at the end, so it must not be empty.
    _isMoving = true;
    for (size_t i = 0; i < _mapGrids.size(); ++i) {
        _mapGrids[i]->sceneObject().SetActive(true);
        _mapGrids[i]->transform().SetLocalPosition({static_cast<float>(i) * pageDistance, 0});
    }
    const float duration = NEraseManager::Instance().timeScale * 0.7f * static_cast<float>(_mapGrids.size());
    // The pages lie inside the scaled content, but the content moves in its parent, hence the
    // scale: at 0.5 and with three pages it moves by one pageDistance.
    const float way = _contentScale * pageDistance * static_cast<float>(_mapGrids.size() - 1);
    const auto sound =
        Bind(this, [this] { Send(PlaySound{.audioName = "m_multiple_page", .ignoreTimeScale = false}); });
    Tween()
        .Wait(1)
        .Then(sound)
        .Append(MoveContent(-way, duration))
        .Wait(0.2f)
        .Then(sound)
        .Append(MoveContent(0, duration))
        .Then(Bind(this, [this, callback = std::move(callback)] {
            _isMoving = false;
            SetCurrentPage(0);
            callback();
        }));
}

void NEraseMapBoard::DisplayAreas(std::function<void()> callback) {
    _bgMaskLayer->SetActive(true);
    currentMapGrid().DisplayAllArea(Bind(this, [this, callback = std::move(callback)] {
        // Off before the callback, which may start a move that needs the mask again.
        _bgMaskLayer->SetActive(false);
        if (callback) callback();
    }));
}

void NEraseMapBoard::MoveToArea(const NMapArea& from, const NMapArea& next, std::function<void()> callback) {
    _bgMaskLayer->SetActive(true);
    // next is copied, as the caller's area may be gone when the move ends. The input keeps the old
    // part until then.
    currentMapGrid().MoveToArea(from, next, Bind(this, [this, next, callback = std::move(callback)] {
                                    SetUpInput(next);
                                    _bgMaskLayer->SetActive(false);
                                    if (callback) callback();
                                }));
}

void NEraseMapBoard::MoveToPage(int page, std::function<void()> callback) {
    // The callback isn't called in this case.
    if (page == _currentPage) return;
    // The old page steps one distance to the left and the content one to the right, so the old
    // page seems to stay in place while the new one waits to its right, whatever its number.
    currentMapGrid().transform().SetLocalPosition({-pageDistance, 0});
    _currentPage = page;
    currentMapGrid().transform().SetLocalPosition({});
    currentMapGrid().sceneObject().SetActive(true);
    _isMoving = true;
    _content->transform().SetLocalPosition(_contentBasePos + Vector3{_contentScale * pageDistance, 0});
    Send(PlaySound{.audioName = "m_multiple_page", .ignoreTimeScale = false});
    MoveContent(0, 1).Ease(Easing::OutSine).Then(Bind(this, [this, page, callback = std::move(callback)] {
        // Hides the old page and only now gives the input the size of the new one.
        SetCurrentPage(page);
        _isMoving = false;
        if (callback) callback();
    }));
}

void NEraseMapBoard::SetCurrentPage(int page) {
    _currentPage = page;
    for (size_t i = 0; i < _mapGrids.size(); ++i) {
        _mapGrids[i]->transform().SetLocalPosition({});
        _mapGrids[i]->sceneObject().SetActive(static_cast<int>(i) == page);
    }
    SetUpInput(currentMapGrid().eraseMap().currentSubArea());
}

// Places ----------------------------------------------------------------------------------------------------------

Vector2 NEraseMapBoard::Coordinate2Pos(float x, float y) { return {(x + 0.5f) * cell, (y + 0.5f) * cell}; }

Vector2 NEraseMapBoard::Coordinate2Pos(NCoordinate co, int width, int height) {
    return {(static_cast<float>(co.x) + static_cast<float>(width) / 2) * cell,
            (static_cast<float>(co.y) + static_cast<float>(height) / 2) * cell};
}

Vector3 NEraseMapBoard::ToWorld(Vector2 pos) const {
    return currentMapGrid().elementRoot().transform().LocalToWorld(pos);
}

Vector2 NEraseMapBoard::World2Local(const Vector3& pos) const {
    return currentMapGrid().elementRoot().transform().WorldToLocal(pos);
}

bool NEraseMapBoard::IsWorldPosOnBoard(const Vector3& pos) const {
    // Tests the box of the whole page, edges included, so gaps and parts that aren't shown count
    // as on the board.
    const Vector2 local = World2Local(pos);
    const auto& grid = currentMapGrid();
    return local.x >= 0 && local.x <= static_cast<float>(grid.width()) * cell && local.y >= 0 &&
           local.y <= static_cast<float>(grid.height()) * cell;
}

std::array<Vector3, 4> NEraseMapBoard::GetMapBoardRect() const {
    const auto& grid = currentMapGrid();
    const float right = static_cast<float>(grid.width()) * cell, top = static_cast<float>(grid.height()) * cell;
    // Clockwise from the lower left corner.
    return {ToWorld({0, 0}), ToWorld({0, top}), ToWorld({right, top}), ToWorld({right, 0})};
}

Vector2 NEraseMapBoard::GetMapBoardCenter() const {
    return Coordinate2Pos({0, 0}, currentMapGrid().width(), currentMapGrid().height());
}

Vector2 NEraseMapBoard::GetMapAreaCenter() const {
    // The middle of the current part, in the space of the element root; ToWorld turns it into a
    // place in the world.
    const auto& area = currentMapGrid().eraseMap().currentSubArea();
    return Coordinate2Pos(area.leftBottom, area.width(), area.height());
}
