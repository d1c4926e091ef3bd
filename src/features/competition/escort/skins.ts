/*
 * Describes how the escort windows and their list rows look: the road with its cars, the choice of
 * a car, rewards, records, and the fights for robbery and revenge. A skin names its parts and then
 * arranges them, either by the coordinates in the parts (`free`) or by a layout that refers to
 * them by name. These names are plain strings, so a part and its mentions in the layout have to be
 * renamed together. Texts, pictures and amounts that are empty here are left for the views to fill
 * in. Pieces used by several skins, such as `qualityItem` and `opponent`, are declared once and
 * reused.
 */
import { button, frame, group, image, label, list, scroller, untouched, whole } from '#platform/kit/parts';
import { column, fill, free, layers, part, row, skin, space } from '#platform/kit/skin';
import type { FrameName } from '#platform/kit/style';
import { centred, dialog, panelBottomView, rewards, scenery, sheet } from '#ui/widgets/blocks';

/**
 * Serves as the background of the road and, through `scenery`, of the car rows, so both have to
 * use the same picture.
 */
const PICTURE = 'resource/assets/res/bg/escort_desert.jpg';
/**
 * Height of one row of cars. `carList` is 5 * 165 = 825 high and its rows have this same height,
 * so exactly five fit.
 */
const LANE = 165;
/** Height of the buttons at the bottom. They fit between the road and the experience bar. */
const LOW = 58;

/** Road with cars. The controls at the bottom stay above the area that the phone itself uses. */
export const BodyguardShowViewSkin = skin({
  parts: {
    bgImg: image(PICTURE, { left: 0, right: 0, top: 0 }),
    footImg: frame('backdrop', { left: 0, right: 0, bottom: 0, ...untouched }),
    headGrp: group(
      { horizontalCenter: 0, top: 66, ...untouched },
      {
        titleTxt: label('title', '护镖'),
        protectTitle: label('label', '今日护镖'),
        protectNum: label('bright'),
        robTitle: label('label', '今日劫镖'),
        robNum: label('bright'),
      },
      column(
        { frame: 'pill', pad: [8, 30], gap: 2 },
        'titleTxt',
        row({ gap: 10 }, 'protectTitle', 'protectNum', space(16), 'robTitle', 'robNum'),
      ),
    ),
    carList: list({
      itemRenderer: 'BodyguardCarIdleItemView',
      left: 0,
      right: 0,
      height: 5 * LANE,
      virtual: false,
    }),
    recordBtn: button('dark', '战报', { right: 12, width: 100 }),
    infoBtn: button('dark', '规则', { right: 12, width: 100 }),
    btnGrp: group(
      { left: 0, right: 0, height: 72 },
      {
        leftBtn: part('Button', { skinName: 'PageButtonSkin', label: '‹', height: LOW }),
        rightBtn: part('Button', { skinName: 'PageButtonSkin', label: '›', height: LOW }),
        finishGrp: group(
          {},
          {
            timeLabel: label('number', '', { fontSize: 22 }),
            finishCost: part('CostView', { skinName: 'CostLineBrightSkin', height: 30 }),
            finishNow: button('jade', '立即抵达', { width: 170, height: LOW }),
          },
          row({ gap: 14 }, column({}, 'timeLabel', 'finishCost'), 'finishNow'),
        ),
        goProtectBtn: button('gold', '前往护镖', { width: 230, height: LOW }),
        protectingBtn: button('gold', '护镖中', { width: 150, height: LOW }),
        getRewardBtn: button('gold', '领取奖励', { width: 230, height: LOW }),
        backBtn: button('jade', '返回', { width: 110, height: LOW }),
      },
      row(
        { pad: [0, 14], gap: 12 },
        'leftBtn',
        'rightBtn',
        space(),
        'finishGrp',
        'protectingBtn',
        'goProtectBtn',
        'getRewardBtn',
        space(),
        'backBtn',
      ),
    ),
  },
  layout: free,
});

/**
 * Also places `effect`: a group without a size at 230 / 2 = 115, the middle of the car, so that
 * whatever is drawn at its origin starts from there.
 */
const CAR_WIDTH = 230;
/**
 * One lane of the road. The group `item` is narrower than the lane and has no horizontal position
 * here, so the car and its two texts can be moved together while the scenery stays in place.
 */
export const BodyguardCarIdleItemSkin = skin({
  height: LANE,
  parts: {
    ...scenery(PICTURE, 740, 750, LANE),
    item: group(
      { width: CAR_WIDTH, height: LANE },
      {
        effect: group({ left: CAR_WIDTH / 2, bottom: 14, width: 0, height: 0, ...untouched }),
        nameTxt: label('label', '', { horizontalCenter: 0, top: 6, fontSize: 20 }),
        timeTxt: label('number', '', { horizontalCenter: 0, top: 29, fontSize: 20 }),
      },
      free,
    ),
  },
  layout: free,
});

/** Frame for one of the five car qualities. The colours are those of the item qualities 2 to 6. */
const quality = (ground: FrameName) => ({ set: { ground: { frame: ground } } });
/**
 * The state chooses the frame, and the picture of the car stays the same. The state names are the
 * values expected in `skinstate` of DartCarData. Without a state, the frame is `quality0`; with
 * `green`, it becomes `quality2`.
 */
export const BodyguardQualitySkin = skin({
  width: 96,
  height: 96,
  parts: {
    ground: frame('quality0', whole),
    carImg: image('resource/assets/res/icon/item/escort.png', { ...centred, width: 80, height: 80 }),
  },
  layout: free,
  states: {
    green: quality('quality2'),
    blue: quality('quality3'),
    purple: quality('quality4'),
    orange: quality('quality5'),
    red: quality('quality6'),
  },
});
/**
 * Shared by the rows for choosing a car, the reward window and the robbery window. A change here
 * affects all three.
 */
const qualityItem = part('View', { skinName: 'BodyguardQualitySkin' });

/**
 * Size of the two currency icons. Their source is empty here because the currency depends on the
 * price.
 */
const costLine = { width: 34, height: 34 } as const;

/**
 * The numbers in the part names don't follow the order on the screen. Icon and text 2 belong to
 * `refreshBtn`, which raises the quality by one step and stands on the left. Icon and text 1
 * belong to `oneClickRefreshBtn`, which goes straight to the best quality. The skin has no state
 * that chooses between `protectBtn` and `protectingBtn`; both have a place in the last row.
 */
export const BodyguardMainViewSkin = skin({
  width: 690,
  height: 930,
  frame: 'paper',
  parts: {
    panelBottomView,
    itemList: list({ itemRenderer: 'BodyguardCarDisplayItemView', gap: 8, virtual: false }),
    costItemIcon1: image('', costLine),
    costProgressTxt1: label('strong'),
    oneClickRefreshBtn: button('jade', '一键最高', { width: 190 }),
    costItemIcon2: image('', costLine),
    costProgressTxt2: label('strong'),
    refreshBtn: button('jade', '提升一阶', { width: 190 }),
    timeTitle: label('quiet', '今日可护镖'),
    timeNum: label('strong'),
    protectBtn: button('gold', '开始护镖', { width: 240 }),
    protectingBtn: button('gold', '护镖中', { width: 240 }),
  },
  layout: sheet(
    { pad: 28, foot: 24, gap: 14 },
    fill('itemList'),
    row(
      { frame: 'field', pad: [8, 12], justify: 'between' },
      column({ gap: 6 }, row({ gap: 6 }, 'costItemIcon2', 'costProgressTxt2'), 'refreshBtn'),
      column({ gap: 6 }, row({ gap: 6 }, 'costItemIcon1', 'costProgressTxt1'), 'oneClickRefreshBtn'),
    ),
    row({ gap: 18 }, 'timeTitle', 'timeNum', space(), 'protectBtn', 'protectingBtn'),
  ),
});

/**
 * The height follows from the quality frame: 112 minus a padding of 8 above and below leaves 96,
 * the height of BodyguardQualitySkin. `choose_bg` is a layer of its own instead of a member of the
 * row, so showing it doesn't move the other parts.
 */
export const BodyguardMainItemViewSkin = skin({
  height: 112,
  frame: 'row',
  parts: {
    choose_bg: frame('rowChosen', whole),
    qualityItem,
    nameTxt: label('strong'),
    itemList: rewards(4, { width: 312 }),
  },
  layout: layers({}, 'choose_bg', row({ pad: [8, 16], gap: 14 }, 'qualityItem', fill('nameTxt'), 'itemList')),
});

/**
 * The first row has little room to spare: 614 minus twice 28 and twice 14 of padding leaves 530,
 * and the quality frame, the gap and the rewards take 96 + 18 + 392 = 506.
 */
export const BodyguardProtectRewardWindowViewSkin = skin({
  width: 614,
  height: 720,
  frame: 'paper',
  parts: {
    panelBottomView,
    qualityItem,
    rewardList: rewards(5, { width: 392 }),
    robTitle: label('heading', '途中遇劫', { fontSize: 26 }),
    itemScroller: scroller({
      itemList: list({ itemRenderer: 'BodyguardRewardItemView', gap: 8, emptyText: '一路平安，无人来劫' }),
    }),
    getBtn: button('gold', '领 取', { width: 260 }),
  },
  layout: sheet(
    { pad: 28, gap: 16 },
    row({ frame: 'field', pad: 14, gap: 18 }, 'qualityItem', 'rewardList'),
    row({ justify: 'center' }, 'robTitle'),
    fill('itemScroller'),
    row({ justify: 'center' }, 'getBtn'),
  ),
});

/**
 * Outcome as the robber sees it: success is a gain. BodyguardProtectRewardItemViewSkin can't use
 * these labels, because there a successful robbery is a loss for the reader.
 */
const outcome = { successLabel: label('gain', '成功'), failureLabel: label('quiet', '未遂') };
/**
 * For sentences of varying length. They wrap within the width that the labels and buttons beside
 * them leave free.
 */
const story = { wrap: true, fillsWidth: true, fontSize: 22 } as const;

/**
 * The names take the robber's side, but the styles take the owner's: `successLabel` means that the
 * car was robbed and looks like a loss, `failureLabel` means that the robber was beaten off.
 */
export const BodyguardProtectRewardItemViewSkin = skin({
  height: 82,
  frame: 'row',
  parts: {
    beDoneTxt: label('text', '', story),
    successLabel: label('lack', '被劫'),
    failureLabel: label('gain', '击退'),
  },
  layout: row({ pad: [8, 18], gap: 14 }, fill('beDoneTxt'), 'successLabel', 'failureLabel'),
});

/**
 * `emptyImg` is a text in spite of its name. It shares the area of the list as a second layer, so
 * it takes no space from the records.
 */
export const BodyguardRecordWindowViewSkin = skin({
  width: 660,
  height: 820,
  frame: 'paper',
  parts: {
    panelBottomView,
    emptyImg: label('quiet', '尚无战报', { ...centred, ...untouched }),
    recordScroller: scroller(
      { recordList: list({ itemRenderer: 'BodyguardRecordItemView', gap: 8 }) },
      whole,
    ),
  },
  layout: sheet({ pad: 28, gap: 16 }, fill(layers({}, 'recordScroller', 'emptyImg'))),
});

/**
 * The part is called `successLable`, unlike the key in `outcome` that it comes from. The layout
 * and any code that looks up the part have to use this spelling. The outcome, the note about a
 * revenge and the button all have places in the same row; the skin itself doesn't choose between
 * them.
 */
export const BodyguardRecordItemViewSkin = skin({
  height: 108,
  frame: 'row',
  parts: {
    timeLabel: label('quiet'),
    descText: label('text', '', story),
    successLable: outcome.successLabel,
    failureLabel: outcome.failureLabel,
    revengedLabel: label('quiet', '已复仇'),
    revengeBtn: button('gold', '复仇', { width: 120 }),
  },
  layout: row(
    { pad: [8, 18], gap: 14 },
    fill(column({ gap: 4, align: 'start' }, 'timeLabel', 'descText')),
    'successLable',
    'failureLabel',
    'revengedLabel',
    'revengeBtn',
  ),
});

/** Parts that describe the opponent and the reward. */
const opponent = {
  panelBottomView,
  nameTxt: label('heading', '', { fontSize: 28 }),
  powerTitle: label('quiet', '战力'),
  powerTxt: label('strong'),
  guildTitle: label('quiet', '帮会'),
  guildNameTxt: label('strong'),
  rewardTitle: label('quiet', '胜者可得'),
  itemList: rewards(5),
} as const;
/**
 * Common layout of the windows for robbery and revenge. It refers to the parts of `opponent` by
 * name, so a skin that uses it has to spread `opponent` into its parts and also declare `picture`
 * and the names in `buttons`.
 */
const described = (picture: string, ...buttons: string[]) =>
  sheet(
    { foot: 28, gap: 18 },
    row(
      { frame: 'field', pad: 16, gap: 20 },
      picture,
      column(
        { gap: 6, align: 'start' },
        'nameTxt',
        row({ gap: 10 }, 'powerTitle', 'powerTxt'),
        row({ gap: 10 }, 'guildTitle', 'guildNameTxt'),
      ),
    ),
    column({ frame: 'field', pad: 14, gap: 8 }, 'rewardTitle', 'itemList'),
    row({ justify: 'center', gap: 18 }, ...buttons),
  );

/**
 * The last row takes any parts, not just buttons: here the remaining number of robberies stands
 * before the button.
 */
export const BodyguardRobCarWindowViewSkin = skin({
  ...dialog,
  parts: {
    ...opponent,
    qualityItem,
    timeTitle: label('quiet', '今日可劫'),
    timeNum: label('strong'),
    robBtn: button('gold', '劫 镖', { width: 220 }),
  },
  layout: described('qualityItem', 'timeTitle', 'timeNum', 'robBtn'),
});

/**
 * Shows the head of the opponent where the robbery window shows the quality of the car.
 */
export const BodyguardRevengeWindowViewSkin = skin({
  ...dialog,
  parts: {
    ...opponent,
    playerIcon: part('PlayerHeadIcon'),
    revengeBtn: button('gold', '复 仇', { width: 220 }),
  },
  layout: described('playerIcon', 'revengeBtn'),
});
