/*
 * Describes the mentor pages, their list rows and the experience window as skins. A skin pairs a
 * map of named parts with a layout that usually places them by name, so names in a layout or in a
 * state's `without` list have to match keys in `parts`. States work by subtraction: the layout
 * holds the parts of all states, and the current state drops those it lists. Helpers such as
 * `graduation` and `person` supply parts to several skins.
 */
import { button, frame, group, label, list, scroller, tabs, whole } from '#platform/kit/parts';
import { column, fill, free, type LayoutSpec, layers, part, row, skin, space } from '#platform/kit/skin';
import { bust, PAGE_WIDTH, panelBottomView, pill, rewards, sheet, stage } from '#ui/widgets/blocks';

const BANNER = 120;

/** Parts that show a section of a picture, with a frame. */
const banner = (width: number, height: number) => {
  // `stage` calls its picture `bgImg`, but the layouts below place it as `bg`, so the key is
  // renamed here.
  const { bgImg: bg, rim } = stage(width, height, 560);
  return { bg, rim };
};

/**
 * `fill` gives `viewStack` the height left under the banner of 120, the tab bar and two gaps of
 * 12. The group has no children here, so other code has to put the pages in.
 */
export const FateMentorStackViewSkin = skin({
  parts: {
    ...banner(PAGE_WIDTH, BANNER),
    wordGrp: pill({ wordTxt: label('place', '传道授业　薪火相传', { fontSize: 26 }) }),
    helpBtn: part('Button', { skinName: 'StageButtonSkin', label: '说明' }),
    shopBtn: part('Button', { skinName: 'StageButtonSkin', label: '商店' }),
    tabBar: tabs(
      [
        { label: '师父', type: 12_322 },
        { label: '徒弟', type: 12_326 },
        { label: '请求', type: 12_321 },
      ],
      { itemRenderer: 'TabBarItem1', needSelection: false },
    ),
    viewStack: group({ touchEnabled: false }),
  },
  layout: column(
    { gap: 12, align: 'fill' },
    layers(
      { height: BANNER },
      'bg',
      'rim',
      row({ pad: [0, 14], gap: 10 }, 'wordGrp', space(), 'helpBtn', 'shopBtn'),
    ),
    'tabBar',
    fill('viewStack'),
  ),
});

// Parts that master and apprentice pages share

const graduation = (perfect: string, common: string) => ({
  perfectTitle: label('strong', perfect, { fontSize: 20 }),
  rewardList1: rewards(4, { width: 316 }),
  commonTitle: label('quiet', common),
  rewardList2: rewards(4, { width: 316 }),
});
/**
 * Places the four parts of `graduation` by name, so a skin that uses this row must also spread
 * `graduation(...)` into its parts.
 */
const graduationRow = row(
  { gap: 10, align: 'fill' },
  fill(column({ frame: 'field', pad: 10, gap: 6 }, 'perfectTitle', 'rewardList1')),
  fill(column({ frame: 'field', pad: 10, gap: 6 }, 'commonTitle', 'rewardList2')),
);

/**
 * Used on the master page and in the place for an apprentice, so `masterNameTxt` can also hold an
 * apprentice's name. Renaming a key means changing both layouts and their states.
 */
const person = {
  playerIcon: part('PlayerHeadIcon'),
  masterNameTxt: label('strong'),
  lvTxt: label('quiet'),
  onlineTxt: label('quiet'),
};

// Master page

export const FateMentorMasterViewSkin = skin({
  parts: {
    ground: frame('row', whole),
    ...person,
    noneTxt: label('text', '名师难遇，不妨广发拜师帖\n拜入师门之后，任务方可计入'),
    expTitle: label('quiet', '师父所授修为'),
    expTxt: label('gain'),
    dayTitle: label('quiet', '距出师'),
    dayTxt: label('strong'),
    sendBtn: button('gold', '拜 师', { width: 170 }),
    practiceBtn: button('gold', '领 受', { width: 150 }),
    scroller: scroller({ taskList: list({ itemRenderer: 'FateMentorMasterItem', gap: 8 }) }),
    ...graduation('圆满出师', '平凡出师'),
    perfectBtn: button('gold', '圆满出师', { width: 220 }),
    commonBtn: button('jade', '平凡出师', { width: 220 }),
  },
  layout: column(
    { gap: 12, align: 'fill' },
    layers(
      { height: 108 },
      'ground',
      row(
        { pad: [0, 14], gap: 14 },
        'noneTxt',
        'playerIcon',
        column(
          { gap: 6, align: 'start' },
          row({ gap: 10 }, 'masterNameTxt', 'lvTxt', 'onlineTxt'),
          row({ gap: 8 }, 'expTitle', 'expTxt', 'dayTitle', 'dayTxt'),
        ),
        space(),
        'practiceBtn',
        'sendBtn',
      ),
    ),
    fill('scroller'),
    graduationRow,
    row({ gap: 30, justify: 'center' }, 'perfectBtn', 'commonBtn'),
  ),
  states: {
    noMaster: {
      without: [
        ...(['playerIcon', 'masterNameTxt', 'lvTxt', 'onlineTxt', 'expTitle', 'expTxt'] as const),
        ...(['dayTitle', 'dayTxt', 'practiceBtn', 'perfectBtn', 'commonBtn'] as const),
      ],
    },
    haveMaster: { without: ['noneTxt', 'sendBtn', 'perfectBtn', 'commonBtn'] },
    masterCountdown: {
      without: ['noneTxt', 'sendBtn', 'expTitle', 'expTxt', 'practiceBtn', 'perfectBtn', 'commonBtn'],
    },
    graduate: { without: ['noneTxt', 'sendBtn', 'dayTitle', 'dayTxt'] },
  },
});

/**
 * Builds a row whose `state` parts are pushed to the right by `space()`. The calling skin needs
 * `ground`, `item`, `descTxt` and `totalTxt` as well as those names. `taskParts` has no
 * `totalTxt`, so the skin must add it.
 */
const task = (...state: readonly string[]): LayoutSpec =>
  layers(
    {},
    'ground',
    row(
      { pad: [0, 16], gap: 14 },
      'item',
      column({ gap: 4, align: 'start' }, 'descTxt', 'totalTxt'),
      space(),
      ...state,
    ),
  );
const taskParts = {
  ground: frame('row', whole),
  item: part('SingleItemView', { infoId: 3, width: 70, height: 70 }),
  descTxt: label('strong', '', { fontSize: 22 }),
  finishTxt: label('gain', '已完成'),
};

/**
 * Defines no states, so the layout holds both `finishTxt` and `goBtn`, and hiding either is up to
 * the code that uses the skin.
 */
export const FateMentorMasterItemSkin1 = skin({
  height: 88,
  parts: { ...taskParts, totalTxt: label('quiet'), goBtn: button('jade', '前 往', { width: 130 }) },
  layout: task('finishTxt', 'goBtn'),
});

// Apprentice page

const PLACE = 342;

/**
 * The two places need 342 + 10 + 342 = 694 of the page's width. The state `graduate` is empty
 * because it keeps all parts; `unGraduate` drops the note beside the tab bar, and `fill` lets the
 * bar take that room.
 */
export const FateMentorApprenticeViewSkin = skin({
  parts: {
    firstApprentice: part('FateMentorApprenticeItem', { skinName: 'FateMentorApprenticePlaceSkin' }),
    secondApprentice: part('FateMentorApprenticeItem', { skinName: 'FateMentorApprenticePlaceSkin' }),
    tabBar: tabs([{ label: '大弟子' }, { label: '小弟子' }], {
      itemRenderer: 'TabBarItem1',
      needSelection: false,
    }),
    graduateTxt: label('gain', '学有所成，可以出师了'),
    scroller: scroller({
      itemList: list({ itemRenderer: 'FateMentorApprenticeTaskItem', gap: 8, emptyText: '此处尚无弟子' }),
    }),
    ...graduation('弟子圆满出师', '弟子平凡出师'),
  },
  layout: column(
    { gap: 12, align: 'fill' },
    row({ gap: 10 }, 'firstApprentice', 'secondApprentice'),
    row({ gap: 12 }, fill('tabBar'), 'graduateTxt'),
    fill('scroller'),
    graduationRow,
  ),
  states: { graduate: {}, unGraduate: { without: ['graduateTxt'] } },
});

/** Shows an apprentice, or a free place for one. */
export const FateMentorApprenticePlaceSkin = skin({
  width: PLACE,
  height: 190,
  frame: 'row',
  parts: {
    ...person,
    descTxt: label('quiet'),
    firstApprenticeTxt: label('strong', '大弟子', { fontSize: 20 }),
    secondApprenticeTxt: label('strong', '小弟子', { fontSize: 20 }),
    practiceBtn: button('gold', '授 业', { width: 150 }),
    forceBtn: button('dark', '请 离', { width: 150 }),
    markImg: label('gain', '可以出师'),
    waitGrp: group(
      {},
      { waitTitle: label('quiet', '距出师'), dayTxt1: label('strong') },
      row({ gap: 8 }, 'waitTitle', 'dayTxt1'),
    ),
    sendBtn: button('jade', '收 徒', { width: 170 }),
  },
  layout: column(
    { pad: 12, gap: 10, justify: 'center' },
    row(
      { gap: 10 },
      'playerIcon',
      column(
        { gap: 4, align: 'start' },
        row({ gap: 8 }, 'masterNameTxt', 'onlineTxt'),
        row({ gap: 8 }, 'lvTxt', 'firstApprenticeTxt', 'secondApprenticeTxt'),
      ),
    ),
    'descTxt',
    row({ height: 72, justify: 'center' }, 'practiceBtn', 'forceBtn', 'markImg', 'waitGrp', 'sendBtn'),
  ),
  states: {
    1: { without: ['sendBtn', 'descTxt'] },
    2: {
      without: [
        ...(['playerIcon', 'masterNameTxt', 'lvTxt', 'onlineTxt', 'firstApprenticeTxt'] as const),
        ...(['secondApprenticeTxt', 'practiceBtn', 'forceBtn', 'markImg', 'waitGrp'] as const),
      ],
    },
  },
});

/**
 * Writes its own row instead of calling `task`, because it has no `totalTxt` and `task` would
 * place a name without a part.
 */
export const FateMentorApprenticeItemSkin2 = skin({
  height: 88,
  parts: { ...taskParts, noFinishTxt: label('quiet', '未完成') },
  layout: layers(
    {},
    'ground',
    row({ pad: [0, 16], gap: 14 }, 'item', 'descTxt', space(), 'finishTxt', 'noFinishTxt'),
  ),
});

// Invitation page

export const FateMentorInviterViewSkin = skin({
  parts: { scroller: scroller({ itemList: list({ gap: 8, emptyText: '暂无拜师与收徒的请求' }) }) },
  layout: column({ align: 'fill' }, fill('scroller')),
});

const asker = {
  ground: frame('row', whole),
  playerNameBtn: part('Button', { skinName: 'FateMentorNameSkin' }),
};
/**
 * Takes one text after the name. The buttons follow the free space in the given order, so the last
 * one stands at the right end.
 */
const askerRow = (word: string, ...buttons: readonly string[]) =>
  layers({}, 'ground', row({ pad: [0, 16], gap: 12 }, 'playerNameBtn', word, space(), ...buttons));
const buttonSize = { width: 120 } as const;

/**
 * The label positions itself, as the layout is `free`. The fixed width of 220 lets the text after
 * the name start at the same point in each row, however short the name is.
 */
export const FateMentorNameSkin = skin({
  width: 220,
  height: 72,
  parts: { labelDisplay: label('strong', '', { left: 0, verticalCenter: 0 }) },
  layout: free,
});

/**
 * `refuseBtn` is passed first, so `agreeBtn` stands at the right end, where the other kind of
 * request has `recruitBtn`.
 */
export const FateMentorInviteItemSkin1 = skin({
  height: 92,
  parts: {
    ...asker,
    wishTxt: label('quiet', '愿收你为徒'),
    agreeBtn: button('gold', '应 允', buttonSize),
    refuseBtn: button('dark', '婉 拒', buttonSize),
  },
  layout: askerRow('wishTxt', 'refuseBtn', 'agreeBtn'),
});

/**
 * Can't use `askerRow`, which has room for one text, because this row shows both `lvTxt` and
 * `wishTxt`. Padding and gap repeat the helper's values, so change them together to keep the rows
 * alike.
 */
export const FateMentorInviteItemSkin2 = skin({
  height: 92,
  parts: {
    ...asker,
    lvTxt: label('quiet'),
    wishTxt: label('quiet', '诚心求师'),
    recruitBtn: button('gold', '收 徒', buttonSize),
  },
  layout: layers(
    {},
    'ground',
    row({ pad: [0, 16], gap: 12 }, 'playerNameBtn', 'lvTxt', 'wishTxt', space(), 'recruitBtn'),
  ),
});

// Experience window

const WINDOW = 560;
const PICTURE = 260;

/**
 * The picture is 560 - 44 = 516 wide: the window less the padding of 22 on both sides, so a new
 * `pad` needs a new 44. The busts are shifted 84 to either side of the centre, which puts their
 * centres 168 apart.
 */
export const FateMentorPracticeWindowViewSkin = skin({
  width: WINDOW,
  frame: 'paper',
  parts: {
    panelBottomView,
    ...banner(WINDOW - 44, PICTURE),
    masterImg: bust('avatar_3', 236, { horizontalCenter: -84 }),
    pupilImg: bust('avatar_1', 210, { horizontalCenter: 84 }),
    wordTxt: label('text', '气沉丹田，凝神传功……'),
    bar: part('ProgressBar', { style: 'barGold', slideDuration: 1500 }),
  },
  layout: sheet(
    { pad: 22, foot: 28, gap: 18 },
    layers({ height: PICTURE }, 'bg', 'masterImg', 'pupilImg', 'rim'),
    row({ justify: 'center' }, 'wordTxt'),
    'bar',
  ),
});
