/*
 * Describes how the windows, pages and list rows of the guild hall look. Each skin names its
 * parts, and its layout places them by the same names, so renaming a part means changing both, as
 * well as the code that reads it. Larger pieces are shared: `listWindow` gives the windows with a
 * list their frame, `own` and `ownLine` form the footer about the player, and `placed` and `place`
 * form the box for a rank.
 */
import { Feature } from '#data/features';
import {
  bar,
  button,
  check,
  frame,
  group,
  image,
  input,
  label,
  list,
  scroller,
  whole,
} from '#platform/kit/parts';
import { column, fill, type LayoutSpec, layers, part, row, skin, space } from '#platform/kit/skin';
import { tabWindowSkin } from '#ui/tabWindowSkin';
import { centred, PAGE_WIDTH, panelBottomView, scenery, sheet, wrapped } from '#ui/widgets/blocks';

/**
 * The order of the tabs is also their index: windows.test.ts opens `GuildView` with 1 for the
 * offerings, 2 for the stages and 3 for the skills. A tab inserted before the end shifts these
 * numbers.
 */
export const GuildViewSkin = skin(
  tabWindowSkin(
    { label: '大厅', type: 20_501 },
    { label: '祭祀', type: 20_502 },
    { label: '秘境', funcId: Feature.GUILD_STAGES, type: 20_509 },
    { label: '技能', type: 20_503 },
  ),
);

// Hall

const icon = (name: string) => `resource/assets/res/icon/func/func_${name}.png`;
/**
 * Height of the picture at the top of the hall. `scenery` and the layer with the header both take
 * it, so that the two stay equally high.
 */
const TOP = 236;

/** Button with an icon and a name below it. */
const way = (name: string, text: string, picture: string) =>
  group(
    { touchChildren: false, height: 118, fillsWidth: true },
    {
      [`${name}Icon`]: image(icon(picture), { width: 66, height: 66 }),
      [`${name}Name`]: label('strong', text, { fontSize: 22 }),
    } as object as Record<never, never>,
    column({ frame: 'row', pad: [8, 4], gap: 4, justify: 'center' }, `${name}Icon`, `${name}Name`),
  );
/**
 * Puts buttons made by `way` side by side. `fill` lets them share the width of the row, so a row
 * of six has narrower buttons than a row of four.
 */
const ways = (...names: string[]) => row({ gap: 10 }, ...names.map(name => fill(name)));

/**
 * The layout also uses `scenery` and `rim`, which come from the spread `scenery(...)`. The header
 * and the buttons have fixed heights, so the announcement in the `fill` between them takes what is
 * left, and a long text scrolls there.
 */
export const GuildHallStackViewSkin = skin({
  parts: {
    ...scenery('resource/assets/res/bg/guild_lake.jpg', 420, PAGE_WIDTH, TOP),
    shade: frame('dusk', { left: 4, right: 4, top: 4, bottom: 4 }),
    nameTxt: label('place'),
    levelTxt: label('number'),
    leaderTitle: label('label', '会长', { fontSize: 20 }),
    leaderTxt: label('bright'),
    memberTitle: label('label', '人数', { fontSize: 20 }),
    memberTxt: label('bright'),
    expBar: bar('barGold'),
    renameBtn: button('jade', '改名', { width: 110, height: 54 }),
    noticeTitle: label('heading', '公告', { fontSize: 26 }),
    noticeBtn: button('jade', '修改', { width: 120, height: 54 }),
    noticeScroller: scroller({
      noticeGroup: group(
        {},
        { noticeTxt: label('text', '', wrapped) },
        column({ align: 'fill' }, 'noticeTxt'),
      ),
    }),
    mapBtn: way('map', '帮会驻地', 'city'),
    taskBtn: way('task', '帮会任务', 'task'),
    warBtn: way('war', '帮会讨伐', 'battle'),
    beastBtn: way('beast', '帮会神兽', 'dragon'),
    memberBtn: way('member', '成员', 'guild'),
    applyBtn: way('apply', '申请', 'letter'),
    recruitBtn: way('recruit', '招募', 'scroll'),
    donateBtn: way('donate', '捐献', 'gift'),
    shopBtn: way('shop', '帮会商店', 'shop'),
    listBtn: way('list', '帮会列表', 'rank'),
  },
  layout: column(
    { gap: 12, align: 'fill' },
    layers(
      { height: TOP },
      'scenery',
      'shade',
      'rim',
      column(
        { pad: [20, 24], gap: 10, align: 'fill', justify: 'end' },
        row({ gap: 14 }, 'nameTxt', 'levelTxt', space(), 'renameBtn'),
        row({ gap: 10 }, 'leaderTitle', 'leaderTxt', space(24), 'memberTitle', 'memberTxt'),
        'expBar',
      ),
    ),
    fill(
      column(
        { frame: 'field', pad: [12, 16], gap: 8, align: 'fill' },
        row({}, 'noticeTitle', space(), 'noticeBtn'),
        fill('noticeScroller'),
      ),
    ),
    ways('mapBtn', 'taskBtn', 'warBtn', 'beastBtn'),
    ways('memberBtn', 'applyBtn', 'recruitBtn', 'donateBtn', 'shopBtn', 'listBtn'),
  ),
});

// Members and records

/** Tall window with a list. `foot` contains the controls below the list. */
const listWindow = (title: readonly LayoutSpec[], foot: readonly LayoutSpec[]) => ({
  width: 710,
  height: 980,
  frame: 'paper' as const,
  layout: sheet(
    { pad: 22, foot: 24, gap: 14 },
    ...title,
    fill(layers({ frame: 'field' }, column({ pad: 10, align: 'fill' }, fill('scroller')))),
    ...foot,
  ),
});

/**
 * Parts about the player, shown below the lists of members and of guilds. `ownLine` refers to them
 * by name, so a skin that uses the line must also spread these into its parts.
 */
const own = {
  postTitle: label('quiet', '我的职位'),
  postTxt: label('strong'),
  donateTitle: label('quiet', '累计贡献'),
  donateTxt: label('strong'),
  quitBtn: button('dark', '离开帮会', { width: 190 }),
};
const ownLine = row(
  { gap: 10 },
  'postTitle',
  'postTxt',
  space(14),
  'donateTitle',
  'donateTxt',
  space(),
  'quitBtn',
);

/**
 * `listWindow` places a part named `scroller`, so each skin built with it has to supply one. The
 * list is nested inside, but windows.test.ts still reads `memberList` directly from the view.
 */
export const GuildMemberListViewSkin = skin({
  ...listWindow([], [ownLine]),
  parts: {
    panelBottomView,
    scroller: scroller({ memberList: list({ itemRenderer: 'GuildMemberListItem', gap: 8 }) }),
    ...own,
  },
});

const buttonSize = { width: 108 } as const;

/**
 * A row holds all four buttons, and guild rank decides which are visible. For a leader,
 * windows.test.ts expects `appointBtn` and `kickBtn` beside an ordinary member, `demiseBtn` and
 * `demotionBtn` beside one who has just been appointed, and none in the leader's own row.
 */
export const GuildMemberListItemSkin = skin({
  height: 112,
  frame: 'row',
  parts: {
    headIcon: part('PlayerHeadIcon'),
    nameTxt: label('strong'),
    postTxt: label('text', '', { fontSize: 20 }),
    onlineTxt: label('quiet'),
    levelTxt: label('quiet'),
    abilityTitle: label('quiet', '战力'),
    abilityTxt: label('text', '', { fontSize: 20 }),
    donateTitle: label('quiet', '贡献'),
    donateTxt: label('text', '', { fontSize: 20 }),
    demiseBtn: button('gold', '转让', buttonSize),
    demotionBtn: button('dark', '降职', buttonSize),
    appointBtn: button('jade', '任命', buttonSize),
    kickBtn: button('dark', '请出', buttonSize),
  },
  layout: row(
    { pad: [0, 14], gap: 12 },
    'headIcon',
    column(
      { gap: 6, align: 'start' },
      row({ gap: 10 }, 'nameTxt', 'postTxt'),
      row({ gap: 8 }, 'levelTxt', 'abilityTitle', 'abilityTxt'),
      row({ gap: 8 }, 'donateTitle', 'donateTxt', space(6), 'onlineTxt'),
    ),
    space(),
    'demiseBtn',
    'demotionBtn',
    'appointBtn',
    'kickBtn',
  ),
});

/**
 * The size has to follow the spread: there it replaces the 710 by 980 of `listWindow` with 614 by
 * 760.
 */
export const GuildRecordListViewSkin = skin({
  ...listWindow([], []),
  width: 614,
  height: 760,
  parts: {
    panelBottomView,
    scroller: scroller({
      recordList: list({ itemRenderer: 'GuildRecordListItem', gap: 6, emptyText: '还没有人通过' }),
    }),
  },
});

/**
 * Names and types fit the `parts` argument of `showPlace`, which makes at most one of the two
 * visible. They can therefore share one spot: place 3 shows the image, place 4 the text.
 */
const placed = {
  placeImg: image('', { width: 56, height: 56, horizontalCenter: 0, verticalCenter: 0 }),
  placeTxt: label('strong', '', centred),
};
/**
 * The fixed size keeps the names in a list aligned, whether a row shows a medal or a number.
 */
const place = layers({ width: 62, height: 66 }, 'placeImg', 'placeTxt');

export const GuildRecordListItemSkin = skin({
  height: 72,
  frame: 'row',
  parts: { ...placed, nameTxt: label('strong'), timeTxt: label('quiet') },
  layout: row({ pad: [0, 18, 0, 8], gap: 12 }, place, 'nameTxt', space(), 'timeTxt'),
});

// List of guilds

export const GuildCreateViewSkin = skin({
  ...listWindow([], [row({ justify: 'center' }, 'createBtn')]),
  parts: {
    panelBottomView,
    scroller: scroller({
      partyList: list({ itemRenderer: 'GuildCreateItem', gap: 8, emptyText: '还没有帮会' }),
    }),
    createBtn: button('gold', '创建帮会', { width: 260 }),
  },
});

export const GuildListViewSkin = skin({
  ...listWindow([], [ownLine]),
  parts: {
    panelBottomView,
    scroller: scroller({ partyList: list({ itemRenderer: 'GuildListItemView', gap: 8 }) }),
    ...own,
  },
});

/**
 * `autoGroup` and `checkGroup` stand for opposite rules, joining at once or waiting for the
 * leader's approval, and share the last line. State 2 leaves out `appliedTxt`, while state 1 keeps
 * every part. Before an application, windows.test.ts expects `applyBtn` to be visible and
 * `appliedTxt` to be hidden.
 */
export const GuildCreateItemSkin = skin({
  height: 132,
  frame: 'row',
  parts: {
    ...placed,
    nameTxt: label('strong', '', { fontSize: 26 }),
    levelTxt: label('gain', '', { fontSize: 22 }),
    leaderTitle: label('quiet', '会长'),
    leaderTxt: label('text', '', { fontSize: 20 }),
    memberTitle: label('quiet', '人数'),
    memberTxt: label('text', '', { fontSize: 20 }),
    abilityTitle: label('quiet', '需要战力'),
    abilityTxt: label('text', '', { fontSize: 20 }),
    autoGroup: group({}, { autoTxt: label('gain', '申请即入', { fontSize: 20 }) }, row({}, 'autoTxt')),
    checkGroup: group({}, { checkTxt: label('quiet', '需会长批准') }, row({}, 'checkTxt')),
    applyBtn: button('gold', '申 请', { width: 130 }),
    appliedTxt: label('gain', '已申请'),
  },
  layout: row(
    { pad: [0, 16, 0, 8], gap: 10 },
    place,
    column(
      { gap: 8, align: 'start' },
      row({ gap: 8 }, 'nameTxt', 'levelTxt'),
      row({ gap: 8 }, 'leaderTitle', 'leaderTxt', space(6), 'memberTitle', 'memberTxt'),
      row({ gap: 8 }, 'abilityTitle', 'abilityTxt', space(6), 'autoGroup', 'checkGroup'),
    ),
    space(),
    'applyBtn',
    'appliedTxt',
  ),
  states: { 1: {}, 2: { without: ['appliedTxt'] } },
});

// Windows for founding a guild

const dialog = { width: 650, frame: 'paper' } as const;
/**
 * Shared by the windows for founding, renaming and the announcement. `dialog` sets their width
 * but, unlike `listWindow`, no height.
 */
const content = { gap: 20, align: 'center' } as const;

export const GuildCreateWindowSkin = skin({
  ...dialog,
  parts: {
    panelBottomView,
    nameInput: input('为帮会取一个响亮的名字'),
    optionList: list({ itemRenderer: 'GuildCreateWindowItem', gap: 14 }),
    createBtn: button('gold', '创 建', { width: 260 }),
  },
  layout: sheet(content, 'nameInput', 'optionList', 'createBtn'),
});

/**
 * `ground` is a part, not the `frame` of the skin as in the other rows, because the state
 * `upAndSelected` changes its frame to mark the chosen option. Two items side by side with the
 * list's gap take 2 * 286 + 14 = 586 of the window's 650.
 */
export const GuildCreateWindowItemSkin = skin({
  width: 286,
  height: 250,
  parts: {
    ground: frame('row', whole),
    levelTxt: label('heading'),
    vipTxt: label('quiet', '', { fontSize: 20 }),
    memberTitle: label('quiet', '人数上限'),
    memberTxt: label('strong'),
    noticeTxt: label('gain', '起步更快', { fontSize: 20 }),
    costView: part('CostView', { skinName: 'CostLineSkin' }),
  },
  layout: layers(
    {},
    'ground',
    column(
      { pad: 18, gap: 10, justify: 'center' },
      'levelTxt',
      row({ gap: 8, justify: 'center' }, 'memberTitle', 'memberTxt'),
      'noticeTxt',
      'vipTxt',
      'costView',
    ),
  ),
  states: { up: {}, upAndSelected: { set: { ground: { frame: 'rowChosen' } } } },
});

// Applications, name and announcement

export const GuildApplicationViewSkin = skin({
  ...listWindow(
    [],
    [
      row({ gap: 12 }, 'needTitle', fill('abilityInput'), 'modifyBtn'),
      row({ justify: 'center' }, 'autoCheckBox'),
    ],
  ),
  parts: {
    panelBottomView,
    scroller: scroller({
      applyList: list({ itemRenderer: 'GuildApplicationItem', gap: 8, emptyText: '暂时无人申请' }),
    }),
    needTitle: label('text', '申请所需战力'),
    abilityInput: input('0', { isNumber: true, maxChars: 9 }),
    modifyBtn: button('jade', '修 改', { width: 140 }),
    autoCheckBox: check('战力达标者自动入帮'),
  },
});

/**
 * With the list's gap of 8, rows are 116 apart. When an applicant leaves the list, the rows below
 * move up by that distance, and their buttons arrive where a finger may be about to tap.
 * windows.test.ts checks that such taps accept nobody.
 */
export const GuildApplicationItemSkin = skin({
  height: 108,
  frame: 'row',
  parts: {
    headIcon: part('PlayerHeadIcon'),
    nameTxt: label('strong'),
    levelTxt: label('text', '', { fontSize: 20 }),
    abilityTitle: label('quiet', '战力'),
    abilityTxt: label('text', '', { fontSize: 20 }),
    refuseBtn: button('dark', '拒 绝', { width: 124 }),
    agreeBtn: button('gold', '同 意', { width: 124 }),
  },
  layout: row(
    { pad: [0, 14], gap: 12 },
    'headIcon',
    column({ gap: 8, align: 'start' }, 'nameTxt', row({ gap: 8 }, 'levelTxt', 'abilityTitle', 'abilityTxt')),
    space(),
    'refuseBtn',
    'agreeBtn',
  ),
});

const choice = row({ gap: 24, justify: 'center' }, 'cancelBtn', 'modifyBtn');

/**
 * The hint names the same limit as `maxChars`, six characters, so the two have to change together.
 */
export const GuildModifyNameWindowViewSkin = skin({
  ...dialog,
  parts: {
    panelBottomView,
    nameInput: input('新的名字，最多六个字', { maxChars: 6 }),
    costTitle: label('text', '改名需要'),
    costView: part('CostView', { skinName: 'CostLineSkin' }),
    cancelBtn: button('jade', '取 消', { width: 220 }),
    modifyBtn: button('gold', '改 名', { width: 220 }),
  },
  layout: sheet(content, 'nameInput', row({ gap: 12, justify: 'center' }, 'costTitle', 'costView'), choice),
});

/**
 * The limit of 120 also stands both in the hint and in `maxChars`. `isLong` and the height of 260
 * make room for several lines.
 */
export const GuildModifyNoticeWindowViewSkin = skin({
  ...dialog,
  parts: {
    panelBottomView,
    noticeInput: input('写给帮中兄弟的话，最多一百二十字', { maxChars: 120, isLong: true, height: 260 }),
    saveBtn: button('gold', '保 存', { width: 260 }),
  },
  layout: sheet(content, 'noticeInput', 'saveBtn'),
});
