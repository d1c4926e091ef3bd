/*
 * Fills a grid of cells with the equipment that `ResolveCon` proposes and hands the contents back
 * to it when the player taps `resolveBtn`. A request that `ResolveCon` accepts disables both
 * dismantling buttons, and `Events.equipResolved` enables them again and, if its result is 0,
 * refills the cells. Tapping a cell dismantles nothing: it empties the cell and notes the piece in
 * `ResolveCon.in.kept`.
 */
import { Feature } from '#data/features';
import { VipRight } from '#data/VipRight';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { DisplayEvent } from '#platform/engine/events';
import type { ItemTap } from '#platform/kit/List';
import { ListCollection } from '#platform/kit/ListCollection';
import { GridLayout } from '#platform/kit/layout/GridLayout';
import type { PartsOf } from '#platform/kit/skin';
import { RED_RESOLVE } from '#player/bag/BagItems';
import { NewFunction } from '#player/functions/NewFunction';
import type { Equip } from '#player/items/index';
import { ResolveCon } from '#player/resolving/ResolveCon';
import { SettingManager } from '#player/SettingManager';
import { vipAddition } from '#player/vip/vipAddition';
import { StackViewBase } from '#ui/StackViewBase';
import { UI } from '#ui/UI';
import { show } from '#ui/widgets/show';
import type { EquipResolveItem } from './EquipResolveItem';
import type { EquipResolveViewSkin } from './skins';

/** ID of the game feature that shows `vipResolveBtn`. */
const VIP_BUTTON = 50_012;
/**
 * If the VIP level allows dismantling more pieces of equipment at once than this number, `vipResolveBtn` has a
 * different label.
 */
const USUAL_COUNT = 50;

export interface EquipResolveView extends PartsOf<typeof EquipResolveViewSkin> {}

/**
 * Page that dismantles useless equipment, nine pieces at a time. The player can remove pieces from the cells.
 */
export class EquipResolveView extends StackViewBase {
  static override skin = 'EquipResolveViewSkin';
  /**
   * Contents of the cells by index. `undefined` marks an empty cell, so a removed piece leaves a
   * gap and the others stay in place.
   */
  readonly #cells = new ListCollection<Equip | undefined>();
  /**
   * `command` treats a code that is neither of the last two as `equipResolved` and reads
   * `data.result`, so a new event here needs its own branch there.
   */
  override commands = [Events.equipResolved, Events.autoResolveChanged, Events.vipLevelChanged];

  protected override initUI(): void {
    this.resolveList.layout = new GridLayout({ columns: 3, gap: 16 });
    this.resolveList.collection = this.#cells;
  }

  protected override addUI(): void {
    super.addUI();
    // Offers equipment again that the player has removed from the cells earlier.
    if (ResolveCon.in) ResolveCon.in.kept = new WeakSet();
    this.autoGroup.visible = NewFunction.isShow(Feature.MONTH_CARD);
    for (const button of [this.resolveBtn, this.vipResolveBtn]) this.bindItem(button, RED_RESOLVE);
    this.regUI(this, 'BB-ZB-RL');
    this.regUI(this.resolveBtn, 'BB-ZB-RL-RLAN');
    this.regUI(this.vipResolveBtn, 'BB-ZB-RL-YJRLAN');
    this.regGuide('EquipResolveView.onResolveBtnClick', this.onResolveBtnClick);
    this.regGuide('EquipResolveView.onVipResolveTap', this.onVipResolveTap);
    this.addL(this.resolveList, 'itemTap', this.#takeOut);
    this.onTap(this.resolveBtn, this.onResolveBtnClick);
    this.addL(this.vipResolveBtn, 'tap', this.onVipResolveTap);
    this.addL(this.autoCheckBox, 'tap', () => ResolveCon.in?.setAutoResolve(this.autoCheckBox.selected));
    this.addL(this.monthCardBtn, 'tap', () => UI.in.openUI('WelfarehallView', 0));
  }

  override update(): void {
    this.#fill();
    this.#showAuto();
    this.#showVip();
    // Clears a disabled state that an earlier request may have left behind.
    this.#enable(true);
  }

  override command(...[code, data]: Heard<this>): void {
    if (code === Events.autoResolveChanged) this.#showAuto();
    else if (code === Events.vipLevelChanged) this.#showVip();
    else {
      // Comes before the check of the result, so that the player can try again after a failure.
      // The cells then keep their contents.
      this.#enable(true);
      if (data.result === 0) this.#fill(true);
    }
  }

  onResolveBtnClick(): void {
    // Passes a copy of the cells, including `undefined` for empty ones. The buttons stay enabled
    // if nothing was accepted, because they would otherwise wait for an answer.
    if (ResolveCon.in?.resolveChosen([...this.#cells])) this.#enable(false);
  }
  onVipResolveTap(): void {
    // Takes no account of the cells: `ResolveCon` gets no list here.
    if (ResolveCon.in?.vipResolvedEquips()) this.#enable(false);
    else Prompt.msgId('resolve_nothing');
  }

  #takeOut({ data: { index } }: DisplayEvent<ItemTap>): void {
    const piece = this.#cells.itemAt(index);
    if (!piece) return;
    // `kept` is a `WeakSet`, so it recognizes this very object, not other equipment with the same
    // ID.
    ResolveCon.in?.kept.add(piece);
    this.#cells.replaceAt(index, undefined);
  }

  /** Fills the cells. If `isMelting` is true, plays the effect in the cells that held equipment before. */
  #fill(isMelting = false): void {
    // Must be copied before `replaceAll` overwrites the collection. If cells 0 and 2 held
    // equipment and cell 1 was empty, the effect plays in cells 0 and 2 only, whatever the new
    // contents are.
    const previous = [...this.#cells];
    this.#cells.replaceAll(ResolveCon.in?.getResolveEquips());
    if (!isMelting) return;
    // The cast holds because the skin sets `EquipResolveItem` as the renderer of this list.
    for (const [index, cell] of this.resolveList.shownRenderers)
      if (previous[index]) (cell as EquipResolveItem).playEffect = true;
  }

  #showAuto(): void {
    this.autoCheckBox.selected = !!SettingManager.in?.getIsAutoResolve();
  }

  #showVip(): void {
    show(this.resolve50Group, NewFunction.isPreShow(VIP_BUTTON));
    // The comparison is strict: a count of 50 gives `resolve_vip_btn_msg1`, and 51 gives
    // `resolve_vip_btn_msg2`.
    const count = vipAddition(VipRight.DISMANTLING);
    this.vipResolveBtn.label = Msg.getPHE(
      count > USUAL_COUNT ? 'resolve_vip_btn_msg2' : 'resolve_vip_btn_msg1',
    );
  }

  /**
   * Switches both buttons together, so that neither can start a request while the other one's is
   * pending.
   */
  #enable(isEnabled: boolean): void {
    this.resolveBtn.enabled = this.vipResolveBtn.enabled = isEnabled;
  }
}

classes.register('EquipResolveView', EquipResolveView);
