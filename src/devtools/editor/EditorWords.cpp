/*
 * Gives the panels an English meaning for the Chinese labels of the editor. Labels that come from
 * lists of goals and drops bring their meaning along in each item, and these are passed on first.
 * The remaining labels belong to buttons, switches and fields without such an item, so their
 * meanings stand in one table at the end. The lists are read as they are at the time of the call.
 */
#include "devtools/editor/NEditorEraseDialog.h"
#include "engine/panels/Controls.h"

namespace NMatch3Editor {

// The lists tell theirs themselves, but for those that are drawn as switches and fields.
void NEditorEraseDialog::ExplainLabels() {
    // Generic, since goals and drops are items of different types. It needs no more of them than a
    // `name` and a `meaning`, and an empty list adds nothing.
    const auto explain = [](const auto& items) {
        for (const auto& item : items) panels::Explain(item.name, item.meaning);
    };
    // Only the goals of the current menu are gone through. `breadTarget` and `conchTarget` are
    // single items outside the four lists, so they aren't covered by these calls; the table has
    // entries for bread and coconuts.
    const EditorTargetMenu& goals = GetCurrentTargetMenu();
    explain(goals.normalTargets.items);
    explain(goals.specificCountTarget.items);
    explain(goals.specialTarget.items);
    explain(goals.boosterTarget.items);
    // Each generator has its own list of pieces, so a name that several of them offer is passed
    // once for each.
    for (const auto& generator : _dropConfigs) explain(generator.cfg);
    // This one is a plain list of items, not a generator with a `cfg`, so it goes in directly.
    explain(_magicBoxDropConfig);
    // Pairs of label and meaning, grouped by where the labels are seen. Each label occurs once, so
    // a short one such as 掉落 has a single meaning here, whichever panel uses it; check for an
    // existing entry before adding one. Labels are written sign for sign: " 元素概率" begins with a
    // space, "刷新数量:" ends with a narrow colon and "循环次数：" with a wide one. Don't even these out
    // without changing the label where it is drawn.
    panels::Explain({
        // The menu.
        {"#新文件", "a new file"},
        {"试玩", "play it now, as it is on the screen"},
        {"新建", "new level"},
        {"加载", "load a level"},
        {"保存", "save"},
        {"另存为", "save a copy"},
        {"难度(默认)", "differences for players who have tried it often"},
        {"检查所有关卡", "check all levels"},
        // While it is played.
        {"返回", "back to the editor"},
        {"手动", "you play; press to let the bot play"},
        {"自动", "the bot plays; press to play yourself"},
        {"能量道具正常", "the energy fills as always"},
        {"能量道具测试", "every move fills the energy"},
        {"小飞机正常", "planes as always"},
        {"小飞机额外导弹", "planes bring more planes"},
        // Tools.
        {"最大掉落数量:", "most carpet bags that may fall; -1: any number"},
        {"配置前置线", "the line that must ring out before this one"},
        {"刷新数量:", "how many moles there are at once"},
        {"程序用key", "the lesson that uses these cells"},
        {"起点", "entrance"},
        {"终点", "exit"},
        {"添加", "add"},
        {"删除", "delete"},
        {"指定", "place"},
        {"白", "cells of the first weight"},
        {"绿", "cells of the second weight"},
        {"红", "cells of the third weight"},
        // Settings.
        {"总宽", "width of the whole board, in cells"},
        {"总高", "height of the whole board, in cells"},
        {"区域宽", "width of the part that is seen"},
        {"区域高", "height of the part that is seen"},
        {"确认", "apply the sizes"},
        {"游戏多区域", "parts that are played one after the other"},
        {"左", "left"},
        {"右", "right"},
        {"上", "up"},
        {"下", "down"},
        {"游戏模式", "what limits the play"},
        {"步数", "moves"},
        {"时间", "seconds"},
        {"游戏背景", "background"},
        {"随机背景", "any"},
        {"指定背景", "this one"},
        {"提示合成道具优先级", "which specials hints prefer, by their letters"},
        {"关前道具", "a test begins with these boosters, as bought"},
        {"活动道具", "the same, as from an event"},
        {"广告道具", "the same, as for an advert"},
        {"游戏目标", "goals"},
        {"普通元素", "normal pieces"},
        {"面包", "bread"},
        {"椰子", "coconuts"},
        {"自动计算", "as many as there are on the board"},
        {"手动计算", "a number of your own"},
        {"道具组合", "specials that are set off"},
        {"自身组合", "swapped with its like"},
        {"掉落物", "collectibles"},
        {"收集数量", "how many to collect"},
        {"掉落阀值", "so many lie on the board at least"},
        // Drops.
        {"生成点列表", "the generator that is shown, and placed with the tools"},
        {"循环", "drops a fixed order first"},
        {"循环次数：", "how often"},
        {"无限", "for ever"},
        {"有限", "so many times"},
        {"选择元素", "choose a piece"},
        {"仅掉落", "never lies there at the start"},
        {"限量", "limited"},
        {"总量：", "in the whole play"},
        {"最大：", "at most at once"},
        {"最小：", "at least, once there is one"},
        // Rules.
        {"操作模式", "one tap or two set off a special"},
        {"斜向掉落", "pieces fall sideways"},
        {"刷新规则调整", "shuffles don't keep two rainbows as a move"},
        {"小飞机作用范围", "planes clear less around them"},
        {"炸弹机制调整", "bombs clear 5 x 5"},
        {"钻石调整", "diamonds can be swapped"},
        {"防重", "nothing is hit twice at once"},
        {"小飞机机制", "how planes choose"},
        {"均等", "all alike"},
        {"绝对优先级权重", "the most wanted first"},
        {"shuffle", "shuffles also make specials"},
        // Tests.
        {"正常模式", "how often players win"},
        {"跑步数模式", "how many moves a win takes"},
        {"整体难度", "each lost play counts as a try"},
        {"当前难度", "all plays at the chosen difficulty"},
        {"开启关卡保护", "eased, as after many tries"},
        {"调整元素数", "so many colours"},
        {" 元素概率", "how much heavier they are"},
        {"计算次数", "plays"},
        {"ai等级", "how well it plays, from 1 to 5"},
        {"取消", "stop"},
        {"切换目录", "another folder"},
        {"单元测试", "run the rule tests"},
        {"单元测试目录", "folder of the rule tests"},
        {"批量测试", "can each of these levels be won?"},
        {"增加步数", "added moves"},
        {"测试关卡", "play them"},
        {"上移", "move the board up"},
        {"下移", "move the board down"},
        {"右移", "move the board right"},
        {"左移", "move the board left"},
        // Difficulties.
        {"默认", "for everybody"},
        {"从", "from so many tries on"},
        {"掉落", "has drops of its own"},
        {"元素", "has pieces of its own"},
        {"确定", "done"},
    });
}

}  // namespace NMatch3Editor
