/*
 * Describes small list rows as entries of a table instead of writing a class for each. An entry
 * can name a skin or look, say how parts are filled from the record, and add a red point or a
 * `more` step that works on the row as a whole. The finished table goes to `recordRows`, and its
 * keys also become the class names known to the type checker. Fill functions written out here
 * accept a missing record and then empty or hide their part, so that a row doesn't go on showing
 * earlier data.
 */
import { ColorUtils } from '#data/ColorUtils';
import { Item } from '#data/items';
import { Msg } from '#framework/messages/Msg';
import { playerText } from '#framework/messages/playerText';
import { use } from '#platform/core/classes';
import { StringUtils } from '#platform/core/StringUtils';
import type { ItemView } from '../ItemView';
import { picture, type RowSpec, recordRows, rich, type Show, text, whole } from './recordRows';

const HOUR = 3600;
const AMOUNT = '#EE532F';
const ITEM_TIP = 10001;
/** The turntable whose rewards carry tags. */
const TAGGED = 3;

const tab = { look: 'TabBarItemSkin' } as const;
const line = { look: 'LogRowSkin' } as const;

/** "3侠客令、1灵石" */
export function itemList(
  entries: readonly { idx: number; id: number; num: number; extra?: string }[] = [],
): string {
  // Entries for which no item is found are dropped, because `flatMap` flattens the empty array to
  // nothing. Only the number is coloured; the name follows outside the markup. The default covers
  // an undefined list, but null would throw.
  return entries
    .flatMap(({ idx, id, num, extra }) => Item.getItemObject(idx, id, num, extra) ?? [])
    .map(item => Msg.getPHE('common_change_color', AMOUNT, item.num) + item.name)
    .join('、');
}

/**
 * Without a record, an empty text replaces the runs, so the line of an earlier record disappears.
 */
const loginLine: Show = (part, record) => {
  part.runs = StringUtils.textToRichText(
    record ? Msg.getPHE('double_eleven_log', playerText(record.name), itemList(record.items)) : '',
  );
};

/** A cell of a store that is padded with empty ones. */
const showCell = (row: ItemView, record: unknown) => {
  // Either part may be absent from the skin, so each is checked. With a record the item is visible
  // and the background hidden; without one it is the other way round, and the item's `data` is
  // cleared too.
  const { bg, item } = row as ItemView & Record<'bg' | 'item', any>;
  if (bg) bg.visible = !record;
  if (item) Object.assign(item, { visible: !!record, data: record });
};

/**
 * The tag depends on the position of the row, not on its record: the row with index 0 asks for tag
 * 1. A missing turntable or tag ends up as an empty text, which also hides the group around it.
 */
const showTag = (row: ItemView) => {
  const tag =
    use('Turntable')
      ?.getTurntableByType(TAGGED)
      ?.getTagByIndex(row.itemIndex + 1) || '';
  const { tagTxt, tagGrp } = row as ItemView & Record<'tagTxt' | 'tagGrp', any>;
  if (tagTxt) tagTxt.text = tag;
  if (tagGrp) tagGrp.visible = tag !== '';
};

/** The small renderers of single screens. */
const ROWS = {
  // Tabs and buttons
  ScrambleBossCostItem: {
    skin: 'Common_check_box_skin3',
    parts: {
      // The time is in seconds and is rounded to whole hours: 7200 gives 2, and 5400, which is 1.5
      // hours, also gives 2.
      labelDisplay: (part, record) => {
        part.text = record ? Msg.getPHE('common_hour', Math.round(record.time / HOUR)) : '';
      },
    },
  },
  DungeonTowerItem: { skin: 'DungeonTowerTowerItemSkin', parts: { namtTxt: text() } },
  DynamicTabBtn: { ...tab, parts: { labelDisplay: text('tabName') } },
  DailyRechargeTabBtn: { ...tab, parts: { labelDisplay: text('button') }, red: [10801, 'id', 'index'] },
  PassionSceneTab: { skin: 'Tab_btn_skin5', parts: { labelDisplay: text('label') } },
  PassionChatRewardTab: { skin: 'Tab_btn_skin1', parts: { labelDisplay: text('label') } },
  OperationGuideRadioBtnItem: {
    skin: 'OperationGuideRadioBtnViewSkin',
    parts: { labelDisplay: text('label') },
  },
  ServerOpenTabBarRender: {
    skin: 'OpenServerTab2ViewSkin',
    parts: { dayTxt: picture('', 'tabPic') },
    red: [10300, 'openId'],
  },
  ShopEquipTabBarItemView: {
    ...tab,
    parts: { labelDisplay: text('name') },
    // The tab with id -1 has a point of its own without parameters. Other tabs share 100028 and
    // are told apart by their id, so id 5 binds it with `[5]`. Without a record the binding is
    // removed, or the row would keep the point of its last record.
    more(row, record) {
      if (record?.id === -1) row.bindItem(row, 100_027);
      else if (record) row.bindItem(row, 100_028, [record.id]);
      else row.unbindItem(row);
    },
  },
  SurpriseTimeTabBtn: { ...tab, parts: { labelDisplay: text('name') }, red: [12700, 'id'] },
  HonorHeroBtnView: { skin: 'HonorHeroBtnViewSkin', parts: { nameTxt: text('title') } },
  FateStageBtnView: { skin: 'FateStageBtnViewSKin', parts: { numTxt: text() } },
  SlotMachineBtnView: { look: 'PictureRowSkin', parts: { timesImg: picture('slotMa_times_up_') } },
  MenuItem: {
    look: 'MenuItemSkin',
    parts: {
      // The record is itself the label. Null and undefined become an empty text.
      btn: (part, record) => {
        part.label = record ?? '';
      },
    },
  },
  ChatChannelItem: { skin: 'WantedChannelItemSkin', parts: { labelDisplay: text('label') } },
  LimitedChallengeRoundNameItem: {
    look: 'RoundMarkSkin',
    // A missing record counts as a round that isn't passed and gives state 2.
    more(row, record) {
      row.currentState = record?.isPass ? '1' : '2';
    },
  },

  // Lines of logs and lists
  RouletteLogItem: { ...line, parts: { labelDisplay: rich('msg') } },
  TurntableLog: { skin: 'TurntableLog2Skin', parts: { labelDisplay: rich('msg') } },
  TurntableLog2: { skin: 'TurntableLogSkin', parts: { labelDisplay: rich('msg2') } },
  DynamicTurntableLog2: { skin: 'TurntableLogSkin', parts: { labelDisplay: rich('msg2') } },
  DynamicLoginLogItem: { ...line, parts: { labelDisplay: loginLine } },
  ElevenLoginLogItem: { ...line, parts: { labelDisplay: loginLine } },
  OverLordRecordItemView: { skin: 'KingFightRecordItemSkin', parts: { descTxt: rich('str') } },
  GuildSacrificeListItem: {
    skin: 'GuildSacrificeListItemSkin',
    parts: { playerNameTxt: text('name'), timeTxt: text('timeStr'), itemNameTxt: text('itemName') },
  },
  VipPrivilegeItemView: { skin: 'VipPrivilegeItemViewSkin', parts: { privilegeTxt: text() } },
  SoulSuitTipItem: {
    skin: 'SoulSuitTipItemSkin',
    parts: {
      titleAndPropTxt: text('title'),
      // Text and colour are both set on each call, so a row that was grey turns green again when
      // its next record isn't grey.
      attrTF: (part, record) => {
        part.text = record?.des ?? '';
        part.textColor = record?.gray ? 0x9b9b9b : 0x31d935;
      },
    },
  },
  PropComparePropItem: {
    skin: 'PropComparePropItemSkin',
    parts: {
      // The check keeps a row without a record from throwing when `slotName` is read.
      propTxt: (part, record) => {
        part.text = record ? `${record.slotName} : ${record.value}` : '';
      },
    },
  },
  FateHouseExpItem: { skin: 'FateHouseExpItemSkin', parts: { expNumTxt: text() } },
  TalismanQualityItemView: {
    look: 'QualityRowSkin',
    parts: {
      // The description of the quality goes through the rich text parser, since it is assigned as
      // runs and not as plain text.
      label: (part, record) => {
        part.runs = StringUtils.textToRichText(
          record ? ColorUtils.getQualityChineseDesc(record.quality) : '',
        );
      },
    },
  },

  // Items
  ItemBoxDropItem: { look: 'SingleItemRowSkin', parts: { singleItemView: whole } },
  RouletteItem: { look: 'SingleItemRowSkin', parts: { singleItemView: whole }, more: showTag },
  RuneResolveItemView: {
    look: 'NamedItemRowSkin',
    parts: { goodsItem: whole, nameTxt: rich('itemColorName') },
  },
  SeekAltarBagItem: { look: 'StoreCellSkin', more: showCell },
  SeekAltarLuckyMark: {
    skin: 'SeekAltarLuckyMarkSkin',
    parts: { luckyNumTxt: text('value') },
    // A record without an item has to detach the tip, or a tap on the row would still explain the
    // item of an earlier record.
    more(row, record) {
      if (record?.item) row.attachTip(row, ITEM_TIP, record.item);
      else row.detachTip(row);
    },
  },
  Tips_ChooseItemWindowView: {
    skin: 'Tips_ChooseItemItemViewSKin',
    parts: { itemName: rich('itemTipsColorName'), goodsItem: whole },
  },
  EmotionImg: {
    skin: 'EmotionImgSkin',
    parts: {
      // Records are texts such as "07".
      c_img: (part, record, row) => row.updateImage(part, record && `emotion_${Number.parseInt(record, 10)}`),
    },
  },
  ChangeSexItem: {
    skin: 'ChangeSexItemSkin',
    parts: { sexIcon: picture('changeSex_sex_'), headIcon: picture('changeSex_head_') },
  },
  UnderTownChaItem: {
    skin: 'UnderTownChaItemSkin',
    parts: { icon: picture('underTown_icon_', 'res'), nameLab: text('chapterName') },
    red: [20314, 'id'],
  },
  ItemSoulTipItem: {},
} satisfies Record<string, RowSpec>;

recordRows(ROWS);

/**
 * `satisfies` checks the entries but keeps their exact keys, so this type has one property for
 * each row. If the table were annotated as `Record<string, RowSpec>`, any string would pass as a
 * class name.
 */
type Rows = { [K in keyof typeof ROWS]: typeof ItemView };
declare module '#platform/core/classes' {
  interface Classes extends Rows {}
}
