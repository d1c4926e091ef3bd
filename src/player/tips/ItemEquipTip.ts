/*
 * Shows a piece of equipment with its power, attribute groups, stars, sources and a link to a
 * related window. `onOpen` combines the data and parameters of the tip into one `ShownEquip`, and
 * the display methods and both buttons work from that object. `update` fills the whole tip and
 * picks the state, type name and groups by sub-type. After a star upgrade, `command` redraws only
 * the parts that depend on stars.
 */
import { ConstD } from '#data/ConstD';
import { CronUtils } from '#data/CronUtils';
import { Data } from '#data/Data';
import { Feature } from '#data/features';
import { EquipKind } from '#data/itemKinds';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes, isA } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { UI } from '#ui/UI';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import { show } from '#ui/widgets/show';
import { HeroEquips, Red } from '../equipment/HeroEquips';
import { BaseTip } from './BaseTip';
import { equipGroups } from './equipGroups';
import { RARE_EFFECT } from './ItemBaseTip';
import { type Equip, ShownEquip } from './ShownEquip';
import type { ItemEquipTipSkin } from './skins';

/**
 * Attribute groups in the tip of normal equipment, in display order. The numbers are keys of `GROUPS` in
 * `equipGroups.ts`.
 */
const NORMAL_EQUIP_PROP_GROUP_ORDER_ARR = [10, 60, 20, 30, 100];
/**
 * The normal order with the groups 40 and 45 inserted after 60.
 */
const GOD_EQUIP_PROP_GROUP_ORDER_ARR = [10, 60, 40, 45, 20, 30, 100];
const REBIRTH_EQUIP_PROP_GROUP_ORDER_ARR = [10, 50, 100];
/**
 * This is the same array, not a copy, so a change to the god order also changes the tip of red
 * equipment.
 */
const RED_EQUIP_PROP_GROUP_ORDER_ARR = GOD_EQUIP_PROP_GROUP_ORDER_ARR;
const SPIRIT_EQUIP_PROP_GROUP_ORDER_ARR = [70, 80, 90];
const SOUL_EQUIP_PROP_GROUP_ORDER_ARR = [110, 111, 112];

interface Kind {
  /** ID of the message with the name of the sub-type. */
  readonly name: string | number;
  readonly groups: readonly number[];
}

/**
 * `#showPiece` and `#showGroups` both look up the sub-type here. A sub-type without an entry gets
 * an empty type text and no attribute groups, so a new sub-type needs a row.
 */
const KINDS: Readonly<Record<number, Kind>> = {
  [EquipKind.NORMAL]: { name: 'equip_subtype_normal', groups: NORMAL_EQUIP_PROP_GROUP_ORDER_ARR },
  [EquipKind.GOLDEN]: { name: 'equip_subtype_gold', groups: NORMAL_EQUIP_PROP_GROUP_ORDER_ARR },
  [EquipKind.GOD]: { name: 'equip_subtype_god', groups: GOD_EQUIP_PROP_GROUP_ORDER_ARR },
  [EquipKind.REBIRTH]: { name: 'equip_subtype_rebirth', groups: REBIRTH_EQUIP_PROP_GROUP_ORDER_ARR },
  [EquipKind.LIMITED]: { name: 'equip_subtype_limit', groups: NORMAL_EQUIP_PROP_GROUP_ORDER_ARR },
  [EquipKind.RED]: { name: 'equip_subtype_red', groups: RED_EQUIP_PROP_GROUP_ORDER_ARR },
  [EquipKind.SPIRIT]: { name: 'equip_subtype_spirit', groups: SPIRIT_EQUIP_PROP_GROUP_ORDER_ARR },
  [EquipKind.SOUL_SEAL]: { name: 5046, groups: SOUL_EQUIP_PROP_GROUP_ORDER_ARR },
};
/** Sub-types without forge levels. Skins can show them differently, with the state `state_2`. */
const WITHOUT_FORGING: readonly number[] = [EquipKind.REBIRTH, EquipKind.SPIRIT, EquipKind.SOUL_SEAL];

const USABLE_COLOR = 0xf9ecb9;
const UNUSABLE_COLOR = 0xff0000;
/** Lowest quality of equipment that belongs to suits. */
const SUIT_QUALITY = 6;

/** Code of the red point for upgrades of a spirit's slot. */
const SPIRIT_RED_POINT = 30116;

/** Label of the link button, and the window that the button opens. */
interface Link {
  /**
   * ID of a message, not the text itself. `#showLink` translates it.
   */
  readonly label: string;
  readonly view: string;
  /**
   * Argument for the opened window. `#showLink` also uses its presence to decide whether the
   * button gets the red point for spirits, so adding parameters to another link would give it that
   * point too.
   */
  readonly params?: string;
}

/**
 * Chooses the link by where the piece is shown. Worn equipment below quality 6 leads to the
 * activity hall, while worn equipment of quality 6 or higher matches no case and gets no link. A
 * spirit in slot 3 gives the parameters `1,3`, a soul seal in the same slot `2,3`.
 */
function linkOf({ place, equip, slotNumber }: ShownEquip): Link | undefined {
  if (place === 'worn' && equip.quality < SUIT_QUALITY)
    return { label: 'equip_shop_link', view: 'ActivityHallView' };
  const label = 'spirit_go_to_strengthenview';
  if (place === 'spirit') return { label, view: 'WantedOrderMainView', params: `1,${slotNumber}` };
  if (place === 'soul') return { label, view: 'WarSpiritMainView', params: `2,${slotNumber}` };
  return undefined;
}

/** Returns the condition for wearing the equipment, as title and value. */
function requirementOf({
  wakeLv,
  equipConditionGrade,
  equipConditionLevel,
}: Equip): readonly [string, string] {
  // The first condition that is set wins, and the others aren't mentioned. With `wakeLv` 2 and
  // `equipConditionGrade` 5, only the 2 appears. The level is the fallback, even if it is 0.
  if (wakeLv) return [Msg.getPHE('equip_condition_desc'), Msg.getPHE('equip_plan_lv', wakeLv)];
  if (equipConditionGrade) {
    return [Msg.getPHE('common_grade_desc_const_2'), Msg.getPHE('common_grade_desc', equipConditionGrade)];
  }
  return [Msg.getPHE('equip_condition_desc'), Msg.getPHE('common_level_desc', equipConditionLevel)];
}

export interface ItemEquipTip extends PartsOf<typeof ItemEquipTipSkin> {}

/** Tip of a piece of equipment. Shows its attributes, the bonuses of its slot and its power. */
export class ItemEquipTip extends BaseTip {
  static override skin = 'ItemEquipTipSkin';
  #shown: ShownEquip | undefined;
  readonly #shine = new EffectSlot();
  override commands = [Events.equipStarred];

  protected override onOpen(): void {
    super.onOpen();
    // Needs `super.onOpen()` first, because that call sets `tipVo`.
    this.#shown = ShownEquip.of(this.tipVo?.data, this.tipVo?.params);
  }

  protected override initUI(): void {
    this.costView.isTipColor = true;
  }

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.linkBtn, this.#onLink);
    // The tap only requests the upgrade. The display changes later, when `equipStarred` arrives
    // for the same slot and `command` runs. The piece is read at the time of the tap, not when the
    // listener is added.
    this.onTap(this.upStarBtn, () => {
      const { equip } = this.#shown ?? {};
      if (equip) HeroEquips.in?.equipStarLvUp(equip.slotId);
    });
    this.propGrpList.scrollV = 0;
  }

  override update(): void {
    const shown = this.#shown;
    if (!shown) return;
    this.currentState = WITHOUT_FORGING.includes(shown.equip.subType) ? 'state_2' : 'state_1';
    this.regFunc(this.upStarBtn, Feature.EQUIPMENT_STARS);
    this.#showLink(shown);
    this.#showPiece(shown);
    this.updateAbility();
    this.#showGroups(shown);
    this.updateFuncIcon();
    this.#showStars(shown);
    const { isCanUpStar } = shown.equip;
    this.#shine.show(this.effect, ConstD.getUIEffect(RARE_EFFECT), isCanUpStar ? RARE_EFFECT : undefined);
  }

  /** Refreshes the tip when the slot has gained a star. */
  override command(...[, { slotId }]: Heard<this>): void {
    const shown = this.#shown;
    if (!shown || slotId !== shown.equip.slotId) return;
    // The title, requirement, link and shine keep what the last `update` set.
    this.#showStars(shown);
    this.#showGroups(shown);
    this.updateAbility();
  }

  #showLink(shown: ShownEquip): void {
    const link = linkOf(shown);
    show(this.btnGrp, !!link);
    if (!link) return;
    this.linkBtn.label = Msg.getPHE(link.label);
    this.bindItem(this.linkBtn, link.params ? SPIRIT_RED_POINT : 0, [shown.slotNumber]);
  }

  #onLink(): void {
    // Worked out again from the same piece instead of being stored by `#showLink`, so both must
    // keep using `linkOf` for the label to match the window that opens.
    const link = this.#shown && linkOf(this.#shown);
    if (!link) return;
    UI.in.openUI(link.view, link.params);
    this.close();
  }

  #showPiece({ equip, slotNumber, place, record }: ShownEquip): void {
    const { subType, equipLv, equipLevel } = equip;
    this.panelBottomView.title = equip.itemTipsColorName;
    // The record of a slot also contains the stars, which the icon then shows.
    this.goodsItem.data = place === 'worn' || place === 'others' ? record : equip;
    // Spirits and soul seals supply their own slot names. Other equipment is named by its slot
    // number.
    if (isA(equip, 'SpiritEquip')) this.equipPartTxt.text = equip.getChineseName();
    else if (isA(equip, 'SoulSealEquip')) this.equipPartTxt.text = equip.slotName;
    else this.equipPartTxt.text = ConstD.getChineseNameBySlotId(slotNumber);
    const isGod = subType === EquipKind.GOD;
    const equipLevelText = Msg.getPHE('common_level_desc', equipLevel);
    this.lvNameTxt.text = Msg.getPHE(isGod ? 'equip_lv' : 'equip_grade');
    // `equipLv` is the grade and `equipLevel` the level, despite the similar names. God equipment
    // shows the level alone. Other equipment with `equipLv` 5 and `equipLevel` 80 shows grade 5,
    // followed by level 80 in brackets.
    this.lvTxt.text = isGod
      ? equipLevelText
      : `${Msg.getPHE('common_grade_desc_2', equipLv)}(${equipLevelText})`;
    const [requirement, level] = requirementOf(equip);
    this.levelNameTxt.text = requirement;
    this.levelTxt.text = level;
    // The colour follows `canUse` for the piece as a whole, not a comparison with the single
    // condition shown here.
    this.levelTxt.textColor = equip.canUse ? USABLE_COLOR : UNUSABLE_COLOR;
    const name = KINDS[subType]?.name;
    this.typeTxt.text = name ? Msg.getPHE(name) : '';
  }

  updateAbility(): void {
    this.powerNumView.text = this.#shown?.ability ?? 0;
  }

  #showGroups(shown: ShownEquip): void {
    this.propGrpList.collection = equipGroups(shown, KINDS[shown.equip.subType]?.groups ?? []);
  }

  updateFuncIcon(): void {
    // A start time of 0 means that the cycle isn't running.
    const isRunning = (id: number) => CronUtils.instance.getDefaultStartTime(id) !== 0;
    // IDs without a table row drop out, because `flatMap` flattens the empty array to nothing. A
    // remaining row needs a `functionId` and, if it lists cycles, at least one that is running.
    // With the cycles 4 and 9, a start time for 9 alone is enough.
    const rows = (this.#shown?.equip.gainSource ?? [])
      .flatMap(id => Data.getItem('ResSourceData', id) ?? [])
      .filter(({ functionId, cycle }) => functionId && (!cycle?.length || cycle.some(isRunning)));
    show(this.funcIconList, rows.length > 0);
    this.funcIconList.collection = rows;
  }

  #showStars({ equip, isWorn }: ShownEquip): void {
    const { subType, quality, slotId, isCanUpStar } = equip;
    // Depends only on the piece, so it must be set before the early return for pieces without
    // stars.
    this.suitTitleBg.visible =
      quality >= SUIT_QUALITY || subType === EquipKind.SPIRIT || subType === EquipKind.SOUL_SEAL;
    // Stars are looked up by slot among the player's own equipment, so a piece that isn't worn
    // must not show them, even if it has the same slot ID.
    const stars = isWorn && isCanUpStar ? HeroEquips.in?.getStarInfoBySlotId(slotId) : undefined;
    show(this.expGrp, !!stars);
    show(this.upStarGrp, !!stars);
    if (!stars) return;
    this.costView.itemId_1 = stars.getCostItem();
    this.costView.costNum_1 = stars.getSingleUse();
    const needed = stars.getUpdateExp();
    // When no more experience is needed, the bar is set to 1 of 1, so it looks full instead of
    // having a maximum of 0. With 50 needed and `starExp` 20, it stands at 20 of 50.
    this.expBar.maximum = needed || 1;
    this.expBar.value = needed ? stars.starExp : 1;
    this.upStarBtn.label = Msg.getPHE(needed ? 'equip_star_label' : 'equip_star_full');
    this.bindItem(this.upStarBtn, Red.STAR, [slotId]);
  }

  protected override removeUI(): void {
    this.#shine.dispose();
    this.scroller.stopScroll();
  }
}

classes.register('ItemEquipTip', ItemEquipTip);
