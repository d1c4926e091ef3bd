import { ConstD } from '#data/ConstD';
import { PropUtils } from '#data/PropUtils';
import { Msg } from '#framework/messages/Msg';
import type { Heard } from '#platform/core/heard';
import type { Button } from '#platform/kit/Button';
import type { Group } from '#platform/kit/Group';
import type { List } from '#platform/kit/List';
import { GridLayout } from '#platform/kit/layout/GridLayout';
import type { PartsOf } from '#platform/kit/skin';
import { BagItems } from '#player/bag/BagItems';
import type { EquipLevelInfo } from '#player/equipment/EquipLevelInfo';
import type { ForgeKind } from '#player/equipment/forgeKinds';
import { HeroEquips } from '#player/equipment/HeroEquips';
import type { UpConfig } from '#player/equipment/UpConfigs';
import { CommonUtils } from '#ui/CommonUtils';
import { StackViewBase } from '#ui/StackViewBase';
import { UI } from '#ui/UI';
import { styled } from '#ui/widgets/attributes/styled';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import type { CameoViewSkin } from './skins';

/** Style ID for the attributes of the current level. */
const NOW = 21;
/** Style ID for the attributes of the next level. */
const NEXT = 22;
/** Style ID of the text MAX, which replaces the next attributes at the highest level. */
const HIGHEST = 31;

/** Text format of the cost. The colour shows whether the player owns enough. */
const COST_FORM = '{color:$2}{$1}{/color}';

/** Values that differ between the four forge pages. */
export interface ForgePageRow {
  readonly kind: ForgeKind;
  /** Returns the slot that is upgraded next. */
  readonly slotOf: (equips: HeroEquips) => number;
  readonly abilityOf: (equips: HeroEquips) => number;
  readonly raise: (equips: HeroEquips) => unknown;
  /** Name of the upgrade button in the skin. */
  readonly button: 'intensifyBtn' | 'levelUpBtn' | 'castingBtn';
  /** Name of the button in the skin that opens the suit window. */
  readonly suits: 'suitBtn' | 'masterBtn';
  /** Effect that plays after an upgrade: its container in the skin, its folder and its action. */
  readonly effect: readonly [
    part: 'intensifyEffect' | 'gemEffect' | 'castingEffect',
    folder: string,
    action: string,
  ];
  /** Names for the guide: the page, the upgrade button, and the function that the button calls. */
  readonly guides: readonly [page: string, button: string, call: string];
}

type Own = Partial<Record<ForgePageRow['button'] | ForgePageRow['suits'], Button>> &
  Partial<Record<ForgePageRow['effect'][0], Group>>;
type Common = Omit<PartsOf<typeof CameoViewSkin>, keyof Own | 'showItem'>;
export interface ForgePage extends Common, Own {
  readonly nextAttList?: List;
  readonly showItem: { data: unknown };
}

/**
 * Page for one way of forging, with all eight equipment slots. The server chooses the slots to upgrade, and
 * upgrades as many as the player can pay for.
 */
export class ForgePage extends StackViewBase {
  readonly #effect = new EffectSlot();

  declare commands: ForgeKind['event'][];

  constructor(protected readonly page: ForgePageRow) {
    super();
    this.commands = [page.kind.event];
  }

  protected override initUI(): void {
    this.equipList.layout = new GridLayout({ columns: 8, justify: 'gaps' });
  }

  protected override addUI(): void {
    super.addUI();
    const { kind, raise, button, suits, guides } = this.page;
    const [pageName, buttonName, callName] = guides;
    const act = () => {
      const equips = HeroEquips.in;
      if (equips) raise(equips);
    };
    this.onTap(this[button], act);
    this.onTap(this[suits], () => UI.in.openUI('CommonSuitView', kind.suitType));
    this.onTap(this.getMaterialLinkBtn, this.#getMaterial);
    this.bindItem(this[button], kind.redPoint);
    this.regUI(this, pageName);
    this.regUI(this[button], buttonName);
    this.regGuide(callName, act);
  }

  override update(): void {
    const equips = HeroEquips.in;
    if (!equips) return;
    this.showSlots(equips.getEquipLevelInfos());
    this.refresh();
  }

  protected showSlots(infos: EquipLevelInfo[]): void {
    this.equipList.collection = infos;
  }

  /** Updates the page after an upgrade. Plays no effect if no slot was upgraded. */
  override command(...[, data]: Heard<this>): void {
    const [part, folder, action] = this.page.effect;
    if (data.slotIds?.length !== 0) this.#effect.playOnce(this[part], ConstD.getUIEffect(folder), action);
    this.refresh();
  }

  /** Slot that is upgraded next, with the table row of its current level. */
  protected get next(): { info: EquipLevelInfo; row: UpConfig | undefined } | undefined {
    const equips = HeroEquips.in;
    if (!equips) return undefined;
    const info = equips.getEquipLevelInfoBySlotId(this.page.slotOf(equips));
    const { type, level } = this.page.kind;
    return info && { info, row: equips.getEquipUpConfig(type, info.slotId, info[level]) };
  }

  protected refresh(): void {
    const equips = HeroEquips.in;
    if (!this.isReady || !equips) return;
    this.powerTxt.text = String(Math.round(this.page.abilityOf(equips)));
    const { next } = this;
    if (!next) return;
    const { info, row } = next;
    const isFull = info.isFull(this.page.kind);
    this.equipList.selectedIndex = info.slotId - 1;
    this.currentState = isFull ? 'fullLevel' : 'notFullLevel';
    this.showSlot(info);
    if (row) this.showAttributes(info, row, isFull);
    if (row && !isFull) this.showCost(row);
  }

  protected showSlot(info: EquipLevelInfo): void {
    this.showItem.data = info;
  }

  protected showAttributes(
    { slotId }: EquipLevelInfo,
    { type = 0, lv = 0, props = [] }: UpConfig,
    isFull: boolean,
  ): void {
    this.slotNameTxt.text = Msg.getPHE('forge_slot_name', ConstD.getChineseNameBySlotId(slotId));
    this.curAttList.collection = styled(props, NOW);
    const next = HeroEquips.in?.getEquipUpConfig(type, slotId, lv + 1)?.props ?? [];
    if (this.nextAttList) {
      this.nextAttList.collection = isFull ? PropUtils.buildStyleArr(props, HIGHEST) : styled(next, NEXT);
    }
  }

  protected showCost({ costId = 0, num = 0, costMoneyType = 0, costMoneyNum = 0 }: UpConfig): void {
    const { costView } = this;
    costView.itemId_1 = costId;
    costView.costNum_1 = num;
    costView.currencyId_2 = costMoneyType;
    costView.costNum_2 = costMoneyNum;
    costView.costForm_2 = COST_FORM;
  }

  #getMaterial(): void {
    const { costId = 0, num = 0 } = this.next?.row ?? {};
    const item = CommonUtils.getCostItem(costId);
    const held = BagItems.in?.getItemNumByItemId(costId) ?? 0;
    if (item) UI.in.openUI('BuyMaterialWindow', { item, num: num - held });
  }

  protected override removeUI(): void {
    this.#effect.dispose();
  }
}
