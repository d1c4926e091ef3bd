/*
 * Builds the equipment page: the hero with the worn items, the level bar, the spirit slots, the
 * reward box and links to other windows. `addUI` connects the buttons and fills the link strip
 * once, and `update` draws the rest from the player components. After that, `command` redraws only
 * the section that an event concerns. The page holds no state of its own, so each redraw reads the
 * components again and falls back to empty values while one of them is missing.
 */
import { ConstD } from '#data/ConstD';
import { CurrencyConstD } from '#data/CurrencyConstD';
import { Data } from '#data/Data';
import { Feature } from '#data/features';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { classes, use } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { ItemTap } from '#platform/kit/List';
import { AbsoluteLayout } from '#platform/kit/layout/AbsoluteLayout';
import { RowLayout } from '#platform/kit/layout/BoxLayout';
import type { PartsOf } from '#platform/kit/skin';
import type { EquipInfo } from '#player/equipment/EquipInfo';
import { HeroEquips, Red } from '#player/equipment/HeroEquips';
import { NewFunction } from '#player/functions/NewFunction';
import { Player } from '#player/Player';
import { PlayerLevel, RED_LEVEL_UP } from '#player/PlayerLevel';
import { CommonUtils } from '#ui/CommonUtils';
import { StackViewBase } from '#ui/StackViewBase';
import { UI } from '#ui/UI';
import { type EquipEntry, isShown } from './EquipEntryListItem';
import type { EquipViewSkin } from './skins';

/** Coordinates of the equipment slots in pixels, with four slots on each side of the hero. */
const PLACES = Array.from({ length: 8 }, (_, index) => ({
  x: index < 4 ? 18 : 576,
  y: 10 + 106 * (index % 4),
}));

/**
 * The array order is the order in the strip. `className` has to be the name under which the window
 * is registered, and `type` the code that its component reports: 30_500 for the meridian equals
 * `RED` in `HeroVein`.
 */
const ENTRIES: readonly EquipEntry[] = [
  {
    res: 'resource/assets/res/icon/func/func_kimono.png',
    title: '外观',
    funcId: Feature.AVATAR_TRAINING,
    type: 31_400,
    className: 'ExteriorMainView',
  },
  {
    res: 'resource/assets/res/icon/func/func_floating-ghost.png',
    title: '器灵',
    funcId: Feature.SPIRITS,
    type: 20_800,
    className: 'WantedOrderMainView',
    params: 1,
  },
  {
    res: 'resource/assets/res/icon/func/func_winged-sword.png',
    title: '神兵',
    funcId: Feature.GOD_ARMS,
    type: 30_620,
    className: 'GodArmsView',
  },
  {
    res: 'resource/assets/res/icon/func/func_dragon-orb.png',
    title: '法宝',
    funcId: Feature.TALISMANS,
    type: 30_300,
    className: 'TalismanMainView',
  },
  {
    res: 'resource/assets/res/icon/func/func_vitruvian-man.png',
    title: '经脉',
    funcId: Feature.MERIDIANS,
    type: 30_500,
    className: 'JingMaiMainView',
  },
  {
    res: 'resource/assets/res/icon/func/func_laurel-crown.png',
    title: '称号',
    funcId: Feature.TITLES,
    type: 30_199,
    className: 'TitleView',
  },
];

/**
 * Buttons that open other windows. Each entry contains the button's name, the function ID, the red point code
 * and the window.
 */
const LINKS = [
  ['rebirthBtn', 10_050, 30_107, 'RebirthView'],
  ['yinYangBtn', Feature.YIN_YANG, 30_109, 'YinYangMainView'],
  ['runeBtn', Feature.RUNES, 30_108, 'RuneMainView'],
] as const;

/**
 * Red point code that `#showSpirit` writes into every spirit slot.
 */
const SPIRIT_RED = 30_114;
const BOX_RED = 30_117;

export interface EquipView extends PartsOf<typeof EquipViewSkin> {}

/** Page with the hero and all worn equipment. */
export class EquipView extends StackViewBase {
  static override skin = 'EquipViewSkin';
  override commands = [
    Events.equipWorn,
    Events.powerChanged,
    Events.expChanged,
    Events.levelChanged,
    Events.spiritEquipWorn,
    Events.spiritEquipStrengthened,
    Events.spiritSoulRaised,
    Events.treasureBowlWorn,
    Events.functionOpened,
  ];

  protected override initUI(): void {
    // Places the slots by index. For example, index 5 is the second slot on the right: x is 576
    // and y is 10 + 106 * 1 = 116.
    this.normalEquipList.layout = new AbsoluteLayout(PLACES);
    this.spiritEquipList.layout = new RowLayout({ gap: 32 });
    this.tweenListView.itemList.layout = new RowLayout({ gap: 34, pad: [0, 4] });
    // The renderer is found by its registered name, so this string has to match the
    // `classes.register` call of the cell.
    this.tweenListView.itemList.itemRenderer = 'EquipEntryListItem';
  }

  protected override addUI(): void {
    super.addUI();
    const { lookBtn, autoWearEquipBtn, upLevelBtn, rect, diamondBtn, boxItem } = this;
    for (const [name, funcId, redPoint, view] of LINKS) {
      const button = this[name];
      this.regFunc(button, funcId);
      this.bindItem(button, redPoint);
      this.onTap(button, () => UI.in.openUI(view));
    }
    // Has to come before the loop below, which copies `visible` into `inLayout`.
    this.regFunc(diamondBtn, Feature.DIAMONDS);
    // Excludes the buttons of locked features from the layout, so that they leave no gap.
    for (const button of [...LINKS.map(([name]) => this[name]), diamondBtn]) button.inLayout = button.visible;
    this.bindItem(autoWearEquipBtn, Red.AUTO_WEAR);
    this.bindItem(upLevelBtn, RED_LEVEL_UP);
    this.bindItem(boxItem, BOX_RED);
    this.regUI(this, 'ZJ-ZB');
    this.regUI(autoWearEquipBtn, 'ZJ-ZB-YJHZAN');
    this.regUI(this.runeBtn, 'ZJ-FWAN');
    // The guide runs the same method as the button, so both give the same result and the same
    // prompt.
    this.regGuide('EquipController.instance.autoWearEquip', this.autoWear);

    this.onTap(autoWearEquipBtn, this.autoWear);
    this.onTap(upLevelBtn, () => PlayerLevel.in?.reqPlayerLvUp());
    this.onTap(lookBtn, () => UI.in.openUI('RoleAttView'));
    this.addL(rect, 'tap', () => UI.in.openUI('HeroSkillShowView', Player.in?.upAvatarId));
    // This listener reacts only to empty slots and tells the player that nothing is worn there.
    this.addL(this.normalEquipList, 'itemTap', ({ data }) => {
      if (!(data as ItemTap<EquipInfo>).item.hasEquip) Prompt.msgId('equip_no_wear_equip');
    });
    this.addL(boxItem, 'tap', () => {
      const isWorn = use('RewardBoxCon')?.get_curInfo().id;
      // The feature is checked only if no box is worn, and the prompt about the empty slot appears
      // only if the feature is open.
      if (!isWorn && NewFunction.isOpen(Feature.REWARD_BOX, true)) Prompt.msgId('equip_no_wear_equip');
    });
    this.addL(this.tweenListView.itemList, 'itemTap', ({ data }) => {
      const { className, params } = (data as ItemTap<EquipEntry>).item;
      UI.in.openUI(className, params);
    });
    // `update` does not touch the strip. It is filled here and again when a function opens.
    this.#showEntries();
  }

  #showEntries(): void {
    // Uses the same test as the cells, so the strip gets no entry that its cell would hide.
    const entries = ENTRIES.filter(({ funcId }) => isShown(funcId));
    this.tweenListView.itemList.collection = entries;
    // Without any entry, the whole strip leaves the layout instead of keeping an empty band.
    this.tweenListView.visible = this.tweenListView.inLayout = entries.length > 0;
  }

  override update(): void {
    this.updateImage(this.roleBg, ConstD.getRoleBg('role_equip_bg'));
    this.normalEquipList.collection = HeroEquips.in?.getNormalEquipInfos();
    this.#showHero();
    this.#showLevel();
    this.#showSpirit();
    this.boxItem.data = use('RewardBoxCon')?.get_curInfo();
  }

  /**
   * The last branch takes the three spirit events, whose data has `idArr` and `slotId`. An event
   * that is added to `commands` needs its own branch, or `#onSpirit` would read those fields from
   * unrelated data.
   */
  override command(...[code, data]: Heard<this>): void {
    if (code === Events.equipWorn) this.#showHero();
    else if (code === Events.powerChanged) this.#showPower();
    else if (code === Events.treasureBowlWorn) this.boxItem.data = use('RewardBoxCon')?.get_curInfo();
    else if (code === Events.functionOpened) this.later(this.#showEntries);
    else if (code === Events.expChanged || code === Events.levelChanged) this.#showLevel();
    else this.#onSpirit(data);
  }

  /** Puts on better equipment, better spirit equipment and a better reward box. */
  autoWear(): void {
    // The array runs all three calls before the result is tested. Joined with `||`, the first
    // success would skip the others.
    const worn = [
      HeroEquips.in?.autoWearEquip(),
      use('SpiritCon')?.autoWearSpiritEquip(),
      use('RewardBoxCon')?.autoWearBox(),
    ];
    if (!worn.some(Boolean)) Prompt.msgId('equip_no_equip_wear');
  }

  #showHero(): void {
    // Draws the hero on weak devices, too.
    CommonUtils.renderPlayer(this.effect, 1, 0, 0, 0, false);
    this.#showPower();
  }

  #showPower(): void {
    this.powerNumView.text = Player.in?.clientAbility ?? 0;
  }

  #showLevel(): void {
    const { level = 0, exp = 0 } = Player.in ?? {};
    // A level without a row gives a bar maximum of 0, an empty text and a disabled button.
    const row = Data.getItem('LeaderLevelData', level);
    this.lvTxt.text = String(level);
    this.expBar.maximum = row?.exp ?? 0;
    this.expBar.value = exp;
    this.expTxt.text = row
      ? Msg.getPHE(
          'common_progress_4',
          CurrencyConstD.formatMoney(exp),
          CurrencyConstD.formatMoney(row.exp ?? 0),
        )
      : '';
    // Levels that rise automatically never enable the button. Otherwise the experience has to
    // reach the row's value: with a value of 500, 500 is enough and 499 is not. A row without
    // `exp` counts as 0.
    const canRise = row && !row.autoLvUp && exp >= (row.exp ?? 0);
    if (canRise) {
      CommonUtils.enableBtn(this.upLevelBtn);
      // The registration follows the state of the button, so that the name is known only while the
      // level can be raised.
      this.regUI(this.upLevelBtn, 'ZJ-ZB-SJAN');
    } else {
      CommonUtils.disableBtn(this.upLevelBtn);
      this.unregUI(this.upLevelBtn, 'ZJ-ZB-SJAN');
    }
  }

  #showSpirit(): void {
    const slots = use('SpiritCon')?.sysInfo.defaultInfo?.slotInfoArr ?? [];
    // Writes into the slot objects of the spirit component itself, before the list receives them.
    for (const slot of slots) slot.redType = SPIRIT_RED;
    this.spiritEquipList.collection = slots;
  }

  #onSpirit({ idArr, slotId }: { idArr: readonly number[]; slotId: number }): void {
    // Stands before the early return, so the power is refreshed even if the event concerns another
    // spirit than the displayed one.
    this.#showPower();
    const spirit = use('SpiritCon')?.sysInfo.defaultInfo;
    if (!spirit || !idArr.includes(spirit.id)) return;
    // Redraws just the changed slot and leaves the rest of the list alone.
    this.spiritEquipList.collection?.refreshItem(spirit.getSlotInfoById(slotId));
  }

  protected override onHide(): void {
    // Counterpart of `renderPlayer` in `#showHero`, which draws the hero again on the next
    // `update`.
    CommonUtils.unrenderPlayer(this.effect);
  }
}

classes.register('EquipView', EquipView);
