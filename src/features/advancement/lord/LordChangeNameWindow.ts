/*
 * Takes a new name from the player and shows the item that the change costs, with the number held.
 * Confirming hands the text to `LordCon`, which checks it and sends the request. Two events keep
 * the window current: `get_name_result` writes the received name into the input, and
 * `itemsChanged` redraws the cost when the cost item is among the changed ones. `#showCost` also
 * decides whether the confirm button can be used.
 */
import { Account } from '#boot/Account';
import { ColorUtils } from '#data/ColorUtils';
import { ConstD } from '#data/ConstD';
import { Data } from '#data/Data';
import { FiltersUtils } from '#data/FiltersUtils';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { BagItems } from '#player/bag/BagItems';
import { Player } from '#player/Player';
import { DialogView } from '#ui/DialogView';
import { LordCon } from './LordCon';
import type { LordChangeNameWindowSkin } from './skins';

const costId = () => Data.getSystemParam('CHANGE_NAME_COST_ITEM_ID') ?? 0;

export interface LordChangeNameWindow extends PartsOf<typeof LordChangeNameWindowSkin> {}

export class LordChangeNameWindow extends DialogView {
  static override skin = 'LordChangeNameWindowSkin';
  override centerOffsetV = 0;
  override commands = [Events.itemsChanged, 'get_name_result'] as const;

  protected override addUI(): void {
    super.addUI();
    this.inputNameTxt.text = '';
    this.onTap(this.confirmBtn, () => LordCon.in?.changeName(this.inputNameTxt.text));
    this.onTap(this.randomNameBtn, () => Account.instance.getName(Player.in?.sex ?? 1, this.inputNameTxt));
    this.addL(this.cancelBtn, 'tap', this.close);
  }

  override update(): void {
    this.#showCost();
  }

  override command(...[code, data]: Heard<this>): void {
    // Once the name answer is handled, the remaining event is `itemsChanged`, so the other branch
    // can read `itemIds`.
    if (code === 'get_name_result') this.inputNameTxt.text = data.name;
    else if (data.itemIds.includes(costId())) this.#showCost();
  }

  #showCost(): void {
    // A missing bag counts as 0 items held, which also blocks the button.
    const held = BagItems.in?.getItemNumByItemId(costId()) ?? 0;
    const text = Msg.getPHE(
      'welfarehall_daily_benefits_online_reward_progress',
      held,
      1,
      ColorUtils.getProgressColor(held, 1),
    );
    const { name = '', icon = '' } = Data.getItem('ItemData', costId()) ?? {};
    this.costNameTxt.text = name;
    this.updateImage(this.costIcon, ConstD.getItemIcon(icon));
    this.haveAndCostTxt.markup = text;
    // The price is one item, so any positive number is enough: with 0 held, the button is grey and
    // ignores touches; with 3, it works and the text is built from 3 and 1.
    this.confirmBtn.touchEnabled = held > 0;
    this.confirmBtn.filters = held ? null : FiltersUtils.GRAY_FILTER;
  }
}

classes.register('LordChangeNameWindow', LordChangeNameWindow);
