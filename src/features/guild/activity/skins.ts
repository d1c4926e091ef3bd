/*
 * Describes the looks of the activity windows, their pages and their list rows as data. Each skin
 * names its parts, and its layout places them by those names. The view classes use the same names
 * as fields, even for lists nested in a scroller, so renaming a part means changing the skin's
 * layout and states as well as the view. Lists name their row class as a string, which must match
 * the name given to `classes.register`.
 */
import { bar, button, group, image, label, list, scroller } from '#platform/kit/parts';
import { column, fill, row, skin, space } from '#platform/kit/skin';
import { tabWindowSkin } from '#ui/tabWindowSkin';
import { compared, lines, panelBottomView, rewards, sheet, takenMark } from '#ui/widgets/blocks';

/**
 * The tabs stand in the same order as `pages` in `GuildActivityMainView`: level first, daily
 * rewards second. Change both together.
 */
export const GuildActivityMainViewSkin = skin(
  tabWindowSkin({ label: '活跃等级', type: 20_513 }, { label: '每日活跃', type: 20_514 }),
);

const buttonSize = { width: 150 } as const;

/**
 * The view picks a state by setting `currentState` to '1' or '2'. State 1 has a next level and
 * leaves out the text about the top level. State 2 leaves out the arrow, the next attributes, the
 * rewards and the upgrade button. Without a state, `topTxt` and `upBtn` would share one row.
 */
export const GuildActivityLevelStackViewSkin = skin({
  parts: {
    levelTitle: label('heading', '活跃等级', { fontSize: 28 }),
    levelTxt: label('gain', '', { fontSize: 28 }),
    previewBtn: button('jade', '等级奖励', { width: 176 }),
    levelBar: bar('barGold'),
    nowTitle: label('quiet', '当前'),
    nowList: lines(),
    arrow: label('gain', '▶'),
    nextTitle: label('quiet', '下一级'),
    nextList: lines(),
    rewardTitle: label('strong', '下一级奖励'),
    rewardList: rewards(4, { width: 312 }),
    upBtn: button('gold', '提 升', buttonSize),
    topTxt: label('strong', '活跃等级已至顶峰'),
    taskTitle: label('heading', '帮会任务', { fontSize: 26 }),
    taskScroller: scroller({ taskList: list({ itemRenderer: 'GuildActivityLevelItem', gap: 8 }) }),
  },
  layout: column(
    { gap: 14, align: 'fill' },
    row({ gap: 14 }, 'levelTitle', 'levelTxt', space(), 'previewBtn'),
    'levelBar',
    compared(['nowTitle', 'nowList'], 'arrow', ['nextTitle', 'nextList'], 158),
    row(
      { frame: 'field', pad: [8, 14], gap: 14, height: 92 },
      'rewardTitle',
      'rewardList',
      space(),
      'upBtn',
      'topTxt',
    ),
    'taskTitle',
    fill('taskScroller'),
  ),
  states: {
    1: { without: ['topTxt'] },
    2: { without: ['arrow', 'nextTitle', 'nextList', 'rewardTitle', 'rewardList', 'upBtn'] },
  },
});

/**
 * `goBtn` and `doneMark` are both 130 wide, so the rest of the row stays in place when the view
 * swaps one for the other.
 */
export const GuildActivityLevelItemSkin = skin({
  height: 92,
  frame: 'row',
  parts: {
    nameTxt: label('strong'),
    timesTxt: label('text', '', { fontSize: 20 }),
    activeTitle: label('quiet', '每次活跃度'),
    activeTxt: label('gain', '', { fontSize: 20 }),
    goBtn: button('jade', '前 往', { width: 130 }),
    doneMark: group(
      { width: 130 },
      { doneImg: image('resource/assets/res/text/wz_已完成.png', { height: 36 }) },
      row({ justify: 'center' }, 'doneImg'),
    ),
  },
  layout: row(
    { pad: [0, 16], gap: 14 },
    column(
      { gap: 6, align: 'start' },
      row({ gap: 14 }, 'nameTxt', 'timesTxt'),
      row({ gap: 8 }, 'activeTitle', 'activeTxt'),
    ),
    space(),
    'goBtn',
    'doneMark',
  ),
});

/**
 * The title row keeps its own height and `fill` gives the remaining height to the scroller, so a
 * long list scrolls under a fixed heading.
 */
export const GuildActivityRewardStackViewSkin = skin({
  parts: {
    todayTitle: label('heading', '今日活跃度', { fontSize: 28 }),
    todayTxt: label('gain', '', { fontSize: 28 }),
    hintTxt: label('quiet', '完成帮会任务可得活跃度'),
    rewardScroller: scroller({ rewardList: list({ itemRenderer: 'GuildActivityRewardItem', gap: 10 }) }),
  },
  layout: column(
    { gap: 14, align: 'fill' },
    row({ gap: 14 }, 'todayTitle', 'todayTxt', space(), 'hintTxt'),
    fill('rewardScroller'),
  ),
});

/**
 * The last four parts are alternatives for the same place at the end of the row. The skin has no
 * states for them, so the view must set the visibility of all four on each update.
 */
export const GuildActivityRewardItemSkin = skin({
  height: 142,
  frame: 'row',
  parts: {
    needTxt: label('strong', '', { fontSize: 22 }),
    progressTxt: label('strong', '', { fontSize: 22 }),
    itemList: rewards(5, { width: 400 }),
    closedBtn: button('grey', '未达成', { width: 130 }),
    getBtn: button('gold', '领 取', { width: 130 }),
    laterTxt: label('quiet', '请先领上一档'),
    receivedImg: takenMark,
  },
  layout: row(
    { pad: [0, 16], gap: 12 },
    column({ gap: 8, align: 'start' }, row({ gap: 8 }, 'needTxt', 'progressTxt'), 'itemList'),
    space(),
    'closedBtn',
    'getBtn',
    'laterTxt',
    'receivedImg',
  ),
});

/**
 * `levelList` sits inside the scroller, but the view still fills it directly as `this.levelList`.
 */
export const GuildActivityPreviewWindowViewSkin = skin({
  width: 680,
  height: 860,
  frame: 'paper',
  parts: {
    panelBottomView,
    levelScroller: scroller({ levelList: list({ itemRenderer: 'GuildActivityPreviewWindowItem', gap: 8 }) }),
  },
  layout: sheet({ pad: 28, gap: 18 }, fill('levelScroller')),
});

/**
 * `levelTxt` takes the spare width, which pushes the rewards and the status text to the right
 * edge. The view shows one of the two status texts at a time.
 */
export const GuildActivityPreviewWindowItemSkin = skin({
  height: 104,
  frame: 'row',
  parts: {
    levelTxt: label('strong'),
    itemList: rewards(4, { width: 312 }),
    reachedTxt: label('gain', '已达成', { fontSize: 22 }),
    closedTxt: label('quiet', '未达成', { fontSize: 22 }),
  },
  layout: row({ pad: [0, 18], gap: 14 }, fill('levelTxt'), 'itemList', 'reachedTxt', 'closedTxt'),
});
