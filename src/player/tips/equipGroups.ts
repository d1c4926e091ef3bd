/*
 * Turns a shown piece of equipment into the attribute groups of its tip. `equipGroups` goes
 * through the requested kinds, lets the matching entry of `GROUPS` build a plain `Group`, drops it
 * if it has no lines, and otherwise styles the lines and wraps them in a `PropGrpInfo`. Slot
 * getters of `ShownEquip` can return the player's own slot even for an item that is not in it, so
 * several entries check the origin before they use slot values.
 */
import { GradeUtils } from '#data/GradeUtils';
import { type Prop, PropUtils } from '#data/PropUtils';
import { Msg } from '#framework/messages/Msg';
import { type Classes, type KnownClass, use } from '#platform/core/classes';
import { PropGrpInfo } from '#ui/widgets/attributes/PropGrpInfo';
import type { PropRecord } from '#ui/widgets/attributes/PropItemBase';
import { suitTypesOf } from '../equipment/HeroEquips';
import { SuitCon } from '../suits/SuitCon';
import type { ShownEquip } from './ShownEquip';

/** Group of attributes in the tip. `equipGroups` converts it to a `PropGrpInfo`. */
interface Group {
  readonly title: string;
  /** Number of the background picture for the title. */
  readonly ground: number;
  /**
   * Undefined and an empty list both mean that the tip omits the group.
   */
  readonly lines: readonly any[] | undefined;
  /** Number of a style in `PropStyleFormAndStroke`. Undefined if the lines have their own renderer. */
  readonly style?: number;
  /**
   * Passed on with `style` when the lines are styled, and ignored without a style.
   */
  readonly extra?: Readonly<Record<string, unknown>>;
  readonly renderer?: KnownClass;
  readonly lineSkin?: string;
  readonly skin?: string;
  readonly params?: PropGrpInfo['params'];
}

type SpiritEquip = InstanceType<Classes['SpiritEquip']>;

type GroupOf = (shown: ShownEquip) => Group;

const text = Msg.getPHE;
/**
 * Merges copies of the entries, so the merge does not work on the objects that the slot records
 * hold. A missing list counts as empty.
 */
const merged = (...lists: readonly (readonly Prop[] | undefined)[]) =>
  PropUtils.mergePropList(lists.flatMap(list => (list ?? []).map(prop => ({ ...prop }))));

/** Returns the title for the base attributes of strengthened equipment, such as "基础属性：（强化+3）". */
const strengthened = (level: number) =>
  text('equip_prop_base') + (level > 0 ? `：（${text('equip_spirit_strengthen_lv')}+${level}）` : '');

/**
 * Guards the god attributes, which belong to the slot and not to the item. Without it, an item in
 * the bag would show the bonuses of the player's slot with the same number.
 */
const isGodKnown = ({ isWorn, isOthers, place }: ShownEquip) => isWorn || isOthers || place === 'god';

/**
 * Level 0 has its own title. A level above 0 is only printed for a tapped spirit slot; other
 * equipment gets a title with just the name.
 */
function soulTitle({ place, spiritSlot }: ShownEquip): string {
  const name = spiritSlot?.name ?? '';
  const level = spiritSlot?.soulInfo?.lv ?? 0;
  if (!level) return text('equip_spirit_soul_title_2', name);
  return place === 'spirit'
    ? text('equip_spirit_soul_title', name, level)
    : text('equip_spirit_soul_title_3', name);
}

/**
 * For another player's equipment, the suit state is derived from that player's `ownArr` instead of
 * the player's own progress. Types without suit information are skipped.
 */
function suitsOf({ equip, isWorn, isOthers, record }: ShownEquip) {
  return suitTypesOf(equip).flatMap(type => {
    const own = SuitCon.in?.sysInfo.getSuitInfoByType(type);
    const suitInfo = isOthers ? own?.getTempInfo(record.ownArr) : own;
    return suitInfo ? { equip, suitInfo, isEquiped: isWorn, isOthers } : [];
  });
}

/**
 * The keys are the kinds that callers put into `order`. They do not determine the display order,
 * and an entry runs only if its kind is requested.
 */
const GROUPS: Readonly<Record<number, GroupOf>> = {
  10: ({ equip, isOthers, stars }) => ({
    title: text('equip_prop_base'),
    ground: 1,
    // For the player's own equipment, `getTotalBaseAtts` finds the stars itself.
    lines: equip.getTotalBaseAtts(1, isOthers ? stars : undefined),
    style: 49,
  }),
  60: ({ equip }) => ({
    title: text('equip_red_base'),
    ground: 2,
    lines: equip.getTotalBaseAtts(2),
    style: 56,
  }),
  // Another player's record holds these lists as properties, while the player's own forge record
  // returns them from methods. Equipment that nobody wears has no `forged`, so the group
  // disappears.
  20: ({ forged, isOthers }) => ({
    title: text('equip_prop_intensify'),
    ground: 1,
    lines:
      forged &&
      (isOthers
        ? merged(forged.intensifyAtts, forged.castAtts, forged.gemAtts)
        : merged(forged.getIntensifyAtts(), forged.getCastAtts(), forged.getGemAtts())),
    style: 49,
  }),
  // Has a style as well as a renderer, because `extra`, which carries the slot id, is only applied
  // to styled lines.
  30: ({ forged, isOthers, record }) => ({
    title: text('equip_prop_cameo'),
    ground: 1,
    lines: forged && (isOthers ? forged.newGemAtts : forged.getNewGemAtts()),
    style: 52,
    extra: { index: 0, slotId: record.slotId, unactiveColor: '#9B9B9B' },
    renderer: 'CameoPropItem',
    lineSkin: 'HeroEquipsCameoItemSkin',
  }),
  40: shown => ({
    title: text('equip_prop_god_grade'),
    ground: 3,
    lines: isGodKnown(shown) ? shown.godSlot?.curGradeAtts : [],
    style: 57,
  }),
  45: shown => ({
    title: text('equip_prop_god_special'),
    ground: 3,
    lines: isGodKnown(shown) ? shown.godSpecialAtts : [],
    style: 57,
  }),
  50: ({ place, rebirthSlot }) => ({
    title: text('equip_prop_god_clear'),
    ground: 1,
    lines: place === 'rebirth' ? rebirthSlot?.curSpecialAtts : [],
    style: 49,
  }),
  // Only a tapped spirit slot includes its strengthening. Other equipment shows its plain base
  // attributes, and level 0 leaves the suffix out of the title.
  70: ({ place, equip, record }) => ({
    title: strengthened(place === 'spirit' ? record.strengthenInfo?.lv : 0),
    ground: 1,
    lines: place === 'spirit' ? record.getTotalBaseAtts() : equip.getBaseAtts(),
    style: 49,
  }),
  // At level 0 the attributes come from `getTempInfo(2)` instead, so the group can appear before
  // the soul has a level.
  80: shown => {
    const soul = shown.spiritSlot?.soulInfo;
    return {
      title: soulTitle(shown),
      ground: 4,
      lines: soul?.lv > 0 ? soul.curAtts : soul?.getTempInfo(2)?.curAtts,
      style: 59,
      skin: 'HeroEquipsTipsListItemSkin3',
      params: { spiritSoulInfo: soul, isSpiritSoulInfo: shown.place === 'spirit' },
    };
  },
  // The cast does not check the class. For equipment without `getSpecialItemDataArr`, the optional
  // call gives undefined and the group is omitted.
  90: ({ equip, spiritSlot }) => ({
    title: text('equip_spirit_special_title', spiritSlot?.name ?? '', GradeUtils.toGradeUpper(equip.equipLv)),
    ground: 2,
    lines: (equip as SpiritEquip).getSpecialItemDataArr?.(spiritSlot?.awardLv ?? 0),
    renderer: 'SpiritSpecialPropItem',
    lineSkin: 'SpiritSpecialPropItemSkin2',
  }),
  100: shown => ({
    title: text('equip_suit_prop'),
    ground: 4,
    lines: shown.equip.suitLvs && suitsOf(shown),
    renderer: 'ItemEquipUpStarItem',
    lineSkin: 'ItemEquipUpStarItemSkin',
  }),
  110: ({ place, equip, record, soulSlot }) => ({
    title: strengthened(place === 'soul' ? record.lv : 0),
    ground: 1,
    lines: place === 'soul' ? record.getTotalBaseAtts() : equip.getBaseAtts(),
    style: 49,
    params: { spiritSoulInfo: soulSlot, isSpiritSoulInfo: place === 'soul', lv: soulSlot?.lv },
  }),
  // With `rLv` 3 the group shows the attributes of level 3. With 0 it uses the other title and
  // falls back to those of level 1.
  111: ({ place, soulSlot }) => ({
    title: text(soulSlot?.rLv > 0 ? 118020 : 118030),
    ground: 2,
    lines: soulSlot?.getRaiseProps(soulSlot.rLv || 1),
    style: 49,
    skin: 'SoulEquipListItemSkin',
    params: { spiritSoulInfo: soulSlot, isSpiritSoulInfo: place === 'soul', lv: soulSlot?.rLv },
  }),
  112: ({ equip }) => ({
    title: text(118021, GradeUtils.toGradeUpper(equip.equipLv)),
    ground: 4,
    lines: use('SoulSealCps')?.getTempSlotInfoArr(equip.slotId, equip.equipLv),
    renderer: 'SpiritSpecialPropItem',
    lineSkin: 'SpiritSpecialPropItemSkin2',
  }),
};

/**
 * Creates the groups of attributes for a tip. `order` contains their kinds in display order. Empty groups are
 * omitted.
 */
export function equipGroups(shown: ShownEquip, order: readonly number[]): PropGrpInfo[] {
  return order.flatMap(kind => {
    const group = GROUPS[kind]?.(shown);
    // `flatMap` removes the empty array, so unknown kinds and groups without lines leave no gap.
    if (!group?.lines?.length) return [];
    const { title, ground, lines, style, extra, renderer, lineSkin, skin, params } = group;
    // Styling works on copies, which keeps style data out of the source records. Lines without a
    // style are passed on as the original objects.
    const styled: readonly PropRecord[] = style
      ? PropUtils.addListDataStyle(
          lines.map(line => ({ ...line })),
          style,
          extra,
        )
      : lines;
    return new PropGrpInfo(
      title,
      styled,
      renderer,
      lineSkin,
      skin ?? 'HeroEquipsTipsListItemSkin1',
      `equip_star_bg_${ground}`,
      params,
      kind,
    );
  });
}
