/*
 * Describes the look of the home screen as data: each skin names its parts and gives them a
 * layout, and some also fix a size or a background frame. With `free`, parts are placed by their
 * own offsets, while `row` and `column` arrange the parts whose names they list. Skins refer to
 * each other by name in `skinName`, and layouts refer to parts by key, so a renamed skin or part
 * must be changed in those strings too. The parts for the currencies are shared by two skins, so a
 * change to them shows in both.
 */
import { Feature } from '#data/features';
import { button, frame, group, image, label, list, number, untouched, whole } from '#platform/kit/parts';
import { column, free, part, row, skin } from '#platform/kit/skin';
import { IconPlace } from '#player/functions/tables';
import { centred, digits, pill } from '#ui/widgets/blocks';
import { effectAt, letsThrough, skinned } from './blocks';

/**
 * Has the same size as `purse`, 178 by 72, so that the button fills its group and the whole purse
 * can be tapped. Change both sizes together.
 */
export const MoneyBtnSkin = skin({
  width: 178,
  height: 72,
  frame: 'pillButton',
  parts: { plusTxt: label('number', '+', { right: 28, verticalCenter: -2 }) },
  layout: free,
});

/**
 * Each purse has a fixed width, from which the width of the row follows: three purses with two
 * overlaps of 30 take 3 × 178 − 2 × 30 = 474 pixels.
 */
const purse = { ...letsThrough, width: 178, height: 72 };
const moneyBtn = part('Button', { skinName: 'MoneyBtnSkin' });
// Returns the picture of a currency. The picture is disabled, so that taps on it reach the button behind it.
const coin = (source: string) =>
  image(source, { left: 20, verticalCenter: 0, width: 36, height: 36, enabled: false });
/**
 * Disabled for the same reason as the coin, because the number lies over the button. Its centre is
 * 4 pixels right of the middle, at 89 + 4 = 93, which makes room for the coin that ends at 20 + 36
 * = 56.
 */
const amount = number('count', '', { horizontalCenter: 4, verticalCenter: 0, enabled: false });

/** Parts that show the player's three currencies and the gained gold. */
export const moneyParts = {
  goldPurse: group(purse, { goldBtn: moneyBtn, goldCoin: coin('currency_gold'), goldNum: amount }, free),
  ingotPurse: group(purse, { ingotBtn: moneyBtn, ingotCoin: coin('currency_ingot'), ingotNum: amount }, free),
  bindingPurse: group(
    purse,
    {
      bindingIngotBtn: moneyBtn,
      bindingCoin: coin('currency_binding'),
      bindingIngotNum: amount,
    },
    free,
  ),
  effect: effectAt({ left: 38, top: 36 }),
  goldContainer: group(
    { ...untouched, left: 60, top: 54, visible: false },
    { goldTxt: number('number') },
    free,
  ),
};
/** The backgrounds of the three currencies overlap by 30 pixels, because their edges are transparent. */
const purses = row({ gap: -30 }, 'goldPurse', 'ingotPurse', 'bindingPurse');

/**
 * The purses reach 8 pixels past the right edge and 2 past the top. `moneyGroup` in `MainViewSkin`
 * repeats these offsets and the height, so change both places to keep the purses aligned.
 */
export const MainTopMenuViewSkin = skin({
  height: 72,
  parts: {
    uiTop: group({ ...letsThrough, right: -8, top: -2, height: 72 }, moneyParts, purses),
  },
  layout: free,
});

/**
 * Both menus stretch over the full width and keep to their own edge, so the space between them
 * grows with the height of the screen.
 */
export const HomeUISkin = skin({
  parts: {
    topMenuView: part('MainTopMenuView', { left: 0, right: 0, top: 0 }),
    bottomMenuView: part('BottomMenuView', { left: 0, right: 0, bottom: 0 }),
  },
  layout: free,
});

/** Tabs of the bottom menu. `BottomMenuView` replaces the tabs of the city and of the companions. */
const TABS = [
  { className: 'HomeCityView', funcId: 64010, type: 2, up: 'btn_home_city' },
  { className: 'RoleView', funcId: 10010, type: 30000, up: 'btn_role_up' },
  { className: 'ForgeView', funcId: 40010, type: 40000, up: 'btn_forge_up' },
  { className: 'BagView', funcId: 50010, type: 11600, up: 'btn_bag_up' },
  { className: 'PetMainView', funcId: Feature.PETS, type: 8, up: 'btn_pet_up' },
  { className: 'SoldierMainView', funcId: Feature.SOLDIERS, type: 50000, up: 'btn_soldier_up' },
  { className: 'WarSpiritMainView', funcId: Feature.WAR_SPIRITS, type: 120000, up: 'btn_warspirit_up' },
];

/**
 * The parts overlap on purpose. `chatBg` starts 60 pixels above the menu and ends at 20, behind
 * `bg`, which starts at 14. It ignores touches, because it covers an area outside the menu. The
 * tabs fill the rest of the height, 20 + 108 = 128, and 108 is also the height of
 * `HomeMenuTabButtonSkin`. If one of these numbers changes, the others must follow.
 */
export const BottomMenuSkin = skin({
  height: 128,
  parts: {
    chatBg: frame('dusk', { left: 0, right: 0, top: -60, height: 80, touchEnabled: false }),
    bg: frame('footer', { left: 0, right: 0, top: 14, height: 114 }),
    expBar: part('MultProgressBar', { skinName: 'ExpBarSkin', left: 6, right: 6, top: 0 }),
    effect: effectAt({ top: 10 }),
    expContainer: group({ ...untouched, y: -32, visible: false }, { expTxt: number('gainBright') }, free),
    tabBar: part('TabBar', {
      collection: TABS,
      itemRenderer: 'HomeMenuTabButton',
      needSelection: false,
      left: 0,
      right: 0,
      top: 20,
      height: 108,
    }),
  },
  layout: free,
});

/**
 * Uses the same tab buttons as the bottom menu, but sets no `collection`, so the bar has no tabs
 * until it is given some. The distance of 114 from the bottom equals the height of `bg` in
 * `BottomMenuSkin`.
 */
export const AssitBattleEntryViewSkin = skin({
  parts: {
    grp: group(
      { right: 10, bottom: 114 },
      {
        tabBar: part('TabBar', {
          itemRenderer: 'HomeMenuTabButton',
          needSelection: false,
          fillsWidth: false,
        }),
      },
      row({ frame: 'night', pad: [14, 20] }, 'tabBar'),
    ),
  },
  layout: free,
});

/**
 * The inset of 3 on each side leaves 22 − 6 = 16 pixels for the height of `thumb`. The label comes
 * after it, so that the number stays readable in front of the filled bar.
 */
export const ExpBarSkin = skin({
  height: 22,
  frame: 'barThin',
  parts: {
    thumb: frame('barExp', { left: 3, right: 3, top: 3, bottom: 3 }),
    labelDisplay: number('bar', '', centred),
  },
  layout: free,
});

/**
 * Only the icon and the label are in the column, where the gap of −4 pulls the label over the
 * lower edge of the icon. `ring` and `redPrompt` are placed by their offsets and start hidden. The
 * ring has the size of the icon, and its offset of 3 centres it: (84 − 78) / 2.
 */
export const HomeMenuTabButtonSkin = skin({
  width: 84,
  height: 108,
  parts: {
    icon: image('', { width: 78, height: 78 }),
    ring: frame('ring', { left: 3, top: 0, width: 78, height: 78, visible: false }),
    labelDisplay: label('label'),
    redPrompt: part('RedPointView', { left: 60, top: 3, visible: false }),
  },
  layout: column({ gap: -4 }, 'icon', 'labelDisplay'),
});

/** Skin of `HomeRoleInfoView`. Contains the player's portrait, the VIP level and two buttons. */
export const HomeRoleInfoSkin = skin({
  width: 100,
  height: 134,
  parts: {
    lordHeadIcon: part('LordHeadIcon', { skinName: 'HomeHeadSkin', width: 100, height: 100 }),
    vipItem: part('VipItem', { skinName: 'HomeVipSkin', horizontalCenter: 0, top: 98 }),
    homeRecord: part('HomeRecordView', { left: 300, top: 46, visible: false }),
    // This button covers the lower edge of the portrait, because there is no free space beside or below the
    // portrait.
    fcmBtn: button('dark', '实名', { width: 80, height: 34, left: 10, top: 64, visible: false }),
  },
  layout: free,
});

/**
 * `redPrompt` is kept out of the layout, so that showing it doesn't move the centred word and
 * number. It sticks out 12 pixels at the upper right corner.
 */
export const HomeVipSkin = skin({
  width: 100,
  height: 34,
  frame: 'badge',
  parts: {
    vipTypeTxt: image('word_vip'),
    vipLvTxt: digits(),
    // Red point above the number of the VIP level.
    redPrompt: part('RedPointView', { right: -12, top: -12, visible: false, inLayout: false }),
  },
  layout: row({ justify: 'center' }, 'vipTypeTxt', 'vipLvTxt'),
});

/**
 * Has no size of its own and takes the one set by its user, such as 100 by 100 in
 * `HomeRoleInfoSkin`, where the inset of 4 leaves 92 by 92 for the picture. `rim` must stay last,
 * because it covers the edges of the picture.
 */
export const HomeHeadSkin = skin({
  parts: {
    ground: frame('quality0', whole),
    headIcon: image('', { left: 4, right: 4, top: 4, bottom: 4 }),
    rim: frame('portrait', whole),
  },
  layout: free,
});

/**
 * Both pictures take the same place, and only `img` is visible at first. To show the other state,
 * hide `img` and show `giveUp` and `giveUpText` together. The text hangs 12 pixels below the
 * button, so keep that space free.
 */
export const BackBtnSkin = skin({
  width: 84,
  height: 84,
  parts: {
    img: image('home_back', { ...whole, ...untouched }),
    giveUp: image('home_give_up', { ...whole, ...untouched, visible: false }),
    giveUpText: label('label', '放弃', { horizontalCenter: 0, bottom: -12, visible: false }),
  },
  layout: free,
});

/**
 * With an icon of 74 and a gap of −2, the height of 100 leaves 28 pixels for the label.
 */
export const HomeIconBtnSkin = skin({
  width: 84,
  height: 100,
  parts: {
    iconDisplay: image('', { width: 74, height: 74 }),
    labelDisplay: label('label', '', { fontSize: 19 }),
  },
  layout: column({ gap: -2 }, 'iconDisplay', 'labelDisplay'),
});

/**
 * `iconSize` repeats the size of `iconDisplay` in `HomeIconBtnSkin`. Change both together.
 */
const iconButton = (icon: string, text: string) =>
  part('Button', { skinName: 'HomeIconBtnSkin', icon, iconSize: 74, label: text });
/**
 * Shared by two buttons, so it holds only what they have in common. The icon of each isn't set
 * here.
 */
const activityIcon = part('ActivityIconView', { skinName: 'ActivitySmallIconSkin' });

/**
 * The order of the parts is the order of drawing, so `topGroup` lies in front of the icons. The
 * large groups cover the whole view and therefore use `letsThrough`, since they would otherwise
 * take the taps meant for what is behind them. The buttons in `middleBtnGrp` and those after
 * `itemGroup3` have no position here, so they need one before they are shown. `powerGroup` starts
 * at 122, which is 12 pixels right of the portrait that ends at 10 + 100 = 110.
 */
export const MainViewSkin = skin({
  parts: {
    itemGroup1: group({ ...whole, ...letsThrough }),
    itemGroup2: group({ ...whole, ...letsThrough }),
    itemGroup3: group(
      { ...whole, ...letsThrough },
      {
        // These icons are behind the parts that are visible only for a short time.
        sideIcons: group(
          { ...whole, ...letsThrough },
          {
            middleBtnGrp: group(
              { ...letsThrough, width: 0, height: 0 },
              {
                teamBtn: iconButton('home_team', '队伍'),
                worldBossBtn: activityIcon,
                mailBtn: activityIcon,
              },
              free,
            ),
            leftIcons: part('FirstRechargeAdView', {
              LocationType: IconPlace.left,
              PositionParam: 'LUC',
              MaxRow: 3,
              RowGap: 90,
              ColumnGap: 92,
              // With large icons, the titles of the lowest icons would cover the heads of the heroes.
              IsSmallIcon: true,
            }),
            rightIcons: part('RightIconGroupView', {
              LocationType: IconPlace.right,
              PositionParam: 'RUR',
              MaxColumn: 2,
              RowGap: 90,
              ColumnGap: 90,
              IsSmallIcon: true,
            }),
          },
          free,
        ),
      },
      free,
    ),
    messagebtn: iconButton('home_message', '私信'),
    rewardPreBtn: iconButton('home_reward', '奖励'),
    scoreRankBtn: iconButton('home_rank', '排名'),
    threeHelpBtn: iconButton('home_help', '说明'),
    pointGrp: pill({ pointTxt: label('label') }),
    backBtn: skinned<typeof BackBtnSkin>('BackBtnSkin'),
    topGroup: group(
      { ...letsThrough, left: 0, right: 0, top: 0, height: 140 },
      {
        mainTop: group(
          { ...whole, ...letsThrough },
          {
            homeRoleInfoView: part('HomeRoleInfoView', { skinName: 'HomeRoleInfoSkin', left: 10, top: 10 }),
            powerGroup: group(
              { ...untouched, left: 122, top: 94 },
              { powerTitle: label('number', '战力', { fontSize: 26 }), powerTxt: number('number') },
              row({ gap: 8 }, 'powerTitle', 'powerTxt'),
            ),
            // Effect behind the player's power. Played while the number counts up.
            powerupEff: effectAt({ left: 196, top: 110 }),
            moneyGroup: group({ ...letsThrough, right: -8, top: -2, height: 72 }, moneyParts, purses),
          },
          free,
        ),
      },
      free,
    ),
  },
  layout: free,
});

/**
 * The texts of the label and the button are empty here and depend on the item. The button is 196
 * wide, which leaves 17 pixels on each side of the 230.
 */
export const EquipWearPromptViewSkin = skin({
  width: 230,
  frame: 'tip',
  parts: {
    item: part('SingleItemView', { infoId: 3, width: 100, height: 100 }),
    itemLabel: label('bright', '', { fontSize: 20 }),
    btnWear: button('gold', '', { width: 196 }),
  },
  layout: column({ pad: [16, 14], gap: 12 }, 'item', 'itemLabel', 'btnWear'),
});

/**
 * `bg` fills the window but isn't in the layout, so it takes no place in the column. It comes
 * first and has an opacity of 0.35, so that the frame shows through and the texts stay readable.
 * The padding leaves 614 − 2 × 40 = 534 pixels for the rewards in `itemList`.
 */
export const StartGameViewSkin = skin({
  width: 614,
  frame: 'night',
  parts: {
    bg: image('', { ...whole, fit: 'cover', alpha: 0.35, inLayout: false }),
    titleTxt: label('title', '初入江湖'),
    hintTxt: label('bright', '山路艰险，这些先带上'),
    itemList: list({ itemRenderer: 'SingleItemView', virtual: false, fillsWidth: false }),
    startBtn: button('goldLarge', '', { width: 360 }),
  },
  layout: column({ pad: 40, gap: 30 }, 'titleTxt', 'hintTxt', 'itemList', 'startBtn'),
});
