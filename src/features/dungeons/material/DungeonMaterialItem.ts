/*
 * Displays one dungeon of the list and forwards taps on its buttons to `DungeonCon`. `update`
 * binds the row to its dungeon and draws everything, while `command` redraws only what an event
 * can change. Both end in `#showTimes`, which `#showState` calls last.
 */
import { ConstD } from '#data/ConstD';
import { INGOT } from '#data/CurrencyConstD';
import { StarUtils } from '#data/StarUtils';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes, use } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import { GridLayout } from '#platform/kit/layout/GridLayout';
import type { PartsOf } from '#platform/kit/skin';
import { colored } from '#ui/common/texts';
import { ItemView } from '#ui/ItemView';
import { UI } from '#ui/UI';
import { show } from '#ui/widgets/show';
import { DungeonCon, FIGHT_RED } from './DungeonCon';
import type { MaterialInfo } from './MaterialInfo';
import type { DungeonMaterialItemSkin } from './skins';

const COUNT_COLOR = '#19B41C';

/**
 * Merges with the class of the same name, which gives the skin's parts their types without
 * declaring them as fields.
 */
export interface DungeonMaterialItem extends PartsOf<typeof DungeonMaterialItemSkin> {}

/** Row of a material dungeon, with its rewards and a button for the next use. */
export class DungeonMaterialItem extends ItemView<MaterialInfo> {
  static override skin = 'DungeonMaterialItemSkin';
  override commands = [
    Events.materialSwept,
    Events.maxAbilityChanged,
    Events.vipLevelChanged,
    Events.monthCardChanged,
  ];
  /**
   * Stars at the last drawing. `command` compares them with the current stars to detect a new
   * round.
   */
  #stars = 0;

  protected override initUI(): void {
    this.starList.layout = new GridLayout({ rows: 1, gap: 2 });
  }

  protected override addUI(): void {
    super.addUI();
    // Both buttons share one handler, because `DungeonCon` itself chooses between fight and sweep.
    // Even the sweep button starts a fight once the player's power allows a round above `passId`.
    for (const button of [this.challageBtn, this.mopBtn]) {
      this.onTap(button, this.#enter);
    }
    this.addL(this.starList, 'tap', () => UI.in.openUI('DungeonMaterialInfoView', this.data));
    this.rewardItemList.scrollH = 0;
    this.costView.currencyId_1 = INGOT;
    this.costView.costForm_1 = '{$1}';
  }

  override update(): void {
    const { data } = this;
    if (!data) return;
    this.dungeonBg.source = ConstD.getMaterialBg(data.bgUrl);
    // The registrations below contain the dungeon ID, so they have to wait until the row has its
    // data.
    this.regUI(this.challageBtn, `FB-CLFB-TZAN:${data.id}`);
    this.regGuide(`DungeonMaterialItem.onChallageBtn:${data.id}`, this.#enter);
    this.bindItem(this.challageBtn, FIGHT_RED, [data.id]);
    this.#showState();
  }

  override command(...[code]: Heard<this>): void {
    const { data } = this;
    if (!data) return;
    // A change in power matters only if it leads to another star. With rounds at 10 and 20, going
    // from 12 to 15 redraws nothing.
    if (code === Events.vipLevelChanged) this.#showTimes();
    else if (code !== Events.maxAbilityChanged || data.getCurStar() !== this.#stars) this.#showState();
  }

  #enter(): void {
    if (this.data) DungeonCon.in?.reqChallengeMaterialPlot(this.data.id);
  }

  #showState(): void {
    const data = this.data;
    show(this.markImg, !!use('Welfarehall')?.hasMonthCard());
    this.rewardItemList.collection = data.getShowList();
    this.#stars = data.getCurStar();
    StarUtils.setStarData(this.starList, this.#stars, 1, data.maxStar);
    this.currentState = data.getUnlock() ? 'open' : 'locked';
    this.unlockLevelLab.text = data.offDesc();
    this.#showTimes();
  }

  #showTimes(): void {
    const data = this.data;
    // A locked dungeon shows no uses or price, so its buttons and texts stay untouched.
    if (!data.getUnlock()) return;
    show(this.mopBtn, data.passId >= 1);
    show(this.challageBtn, data.passId < 1);
    const price = data.getMoney();
    this.costView.costNum_1 = price;
    const free = data.freeTimes();
    // The count can fall below 0 when more uses are recorded than are allowed, so it is cut off at
    // 0 for display.
    const left = Math.max(0, data.getRemainTimes());
    // Take two free uses, one VIP use and prices of 20 and 40. After one use, the price is 0 and
    // stays hidden. After two, 20 appears, because one use is left. After three, the price is
    // hidden again, since nothing can be bought.
    show(this.costView, free > 0 ? price > 0 : left > 0);
    const text = free > 0 ? 'material_free_times' : 'material_plot_challenge_times';
    const count = colored(COUNT_COLOR, free > 0 ? free : left);
    this.timeTxt.markup = Msg.getPHE(text) + count;
  }
}

classes.register('DungeonMaterialItem', DungeonMaterialItem);
