/*
 * Presents one scramble boss, lets the player pick a holding time and sends the challenge, or
 * offers to buy the cost item if there is too little of it. `update` fills the parts that come
 * from the table, while `command` repeats only `#showBoss` and `#showCost`, which depend on the
 * holder, the items and the payment. Both helpers and `#option` need `params`, so their callers
 * check it first.
 */
import { ConstD } from '#data/ConstD';
import { CurrencyConstD } from '#data/CurrencyConstD';
import { Data } from '#data/Data';
import { FiltersUtils } from '#data/FiltersUtils';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { classes } from '#platform/core/classes';
import { GridLayout } from '#platform/kit/layout/GridLayout';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { DialogView } from '#ui/DialogView';
import { UI } from '#ui/UI';
import { headOf } from '#ui/widgets/icons/showHead';
import type { ScrambleBossInfo } from './ScrambleBossInfo';
import { BOSS_RED, ScrambleCon } from './ScrambleCon';
import type { BossScrambleWindowViewSkin } from './skins';

/** Default for the system parameter `SCRAMBLE_BOSS_MARKET_ID`. */
const TOKEN_OFFER = 242;

export interface ScrambleBossWindowView extends PartsOf<typeof BossScrambleWindowViewSkin> {}

/** Window about a scramble boss. It shows the holder and the rewards, and its button starts a challenge. */
export class ScrambleBossWindowView extends DialogView<ScrambleBossInfo> {
  static override skin = 'BossScrambleWindowViewSkin';
  override commands = [
    Events.scrambleChanged,
    Events.scrambleFightStarted,
    Events.scrambleHolderChanged,
    Events.itemsChanged,
    Events.levelChanged,
  ];
  /**
   * Options that the list shows now. `#showCost` compares them by identity to see whether the list
   * needs a new collection.
   */
  #options: ScrambleBossInfo['options'] = [];

  protected override onOpen(): void {
    ScrambleCon.in?.reqScrambleBossList();
  }

  protected override initUI(): void {
    this.costList.layout = new GridLayout({ rows: 1, gap: 16 });
  }

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.challengeBtn, this.#challenge);
    // The arrow function keeps arguments of the tap away from `#buy`, whose parameter is a number
    // of items.
    this.onTap(this.getBtn, () => this.#buy());
    this.onTap(this.helpBtn, () =>
      UI.in.openUI('IntroductionView', {
        content: Msg.getContent('common_introduction_BossScrambleViewSkin'),
      }),
    );
    this.addL(this.costList, 'itemTap', () => this.#showCost());
    this.costList.selectedIndex = 0;
  }

  override update(): void {
    const { params: boss } = this;
    if (!boss) return;
    const { expDrop, moneyDrop, godClothesDrop, goldClothesDrop } = boss.configData;
    this.itemList.collection = boss.rewards;
    // The `&&` leaves a missing amount or 0 unformatted, so that `yields` can drop the line.
    this.yieldTxt.text = yields({
      scramble_drop_exp: expDrop && CurrencyConstD.formatMoney(expDrop),
      scramble_drop_gold: moneyDrop && CurrencyConstD.formatMoney(moneyDrop),
    });
    this.equipTxt.text = yields({
      scramble_drop_god_equip: godClothesDrop,
      scramble_drop_golden_equip: goldClothesDrop,
    });
    this.#showBoss();
    this.#showCost();
  }

  override command(): void {
    if (!this.params) return;
    this.#showBoss();
    this.#showCost();
  }

  #showBoss(): void {
    const boss = this.params!;
    const { configData, serverData, isHeld } = boss;
    this.currentState = isHeld ? 'player' : 'boss';
    this.nameTxt.text = boss.name;
    this.powerTxt.text = boss.power;
    this.updateImage(this.headImg, ConstD.getBossIconUrl(configData.headPicId));
    this.flagGrp.currentState = boss.flag;
    const icon = serverData.ownerIcon ?? 0;
    this.ownerIcon.setHeadIcon(isHeld ? headOf({ icon, avatarId: icon }) : '');
    this.bindItem(this.challengeBtn, BOSS_RED, [boss.id]);
    this.challengeBtn.filters = boss.isSatisfied ? null : FiltersUtils.GRAY_FILTER;
    this.#showTime();
  }

  /**
   * Runs again every second while there is a text. The text becomes empty when the time is up,
   * nobody holds the boss or the activity is closed, and that ends the cycle.
   */
  readonly #showTime = () => {
    const boss = this.params;
    const text = boss?.flag === '1' ? boss.remaining : '';
    this.timeTxt.text = text;
    if (text) this.addCycle(1000, this.#showTime);
    else this.removeTask(this.hashCode);
  };

  /** Index of the selected holding time in the table. */
  get #option(): number {
    const { configData, options } = this.params!;
    // A selection of -1 counts as the first entry.
    const selected = options[Math.max(0, this.costList.selectedIndex)];
    // After a payment the list has one entry, so its index no longer matches the table. If the
    // third of three times was paid, the selected index is 0, but `indexOf` finds the same object
    // at 2. An entry that isn't found counts as 0.
    return Math.max(0, configData.cost?.indexOf(selected) ?? 0);
  }

  #showCost(): void {
    const boss = this.params!;
    // Assigns the collection only if the options have changed, for example after a payment. Other
    // events then leave the list as it is.
    if (this.#options !== boss.options) this.costList.collection = this.#options = boss.options;
    this.costView.itemId_1 = boss.configData.costItem ?? 0;
    this.costView.costNum_1 = boss.isCost ? 0 : boss.costCount(this.#option);
  }

  #challenge(): void {
    const boss = this.params;
    if (!boss) return;
    if (boss.isSatisfied) {
      // The request counts the holding times from 1, but `#option` is an index from 0.
      ScrambleCon.in?.reqScrambleBoss(boss.id, this.#option + 1);
      return;
    }
    Prompt.msg(boss.refusal);
    // `lack` is 0 if the activity is closed, so in that case the player only sees the refusal and
    // no offer.
    if (boss.lack) this.#buy(boss.lack);
  }

  #buy(num?: number): void {
    const marketId = Data.getSystemParam('SCRAMBLE_BOSS_MARKET_ID') ?? TOKEN_OFFER;
    UI.in.openUI('BuyMaterialWindow', { item: Player.in?.shop?.getMarketItemInfo(marketId), num });
  }
}

/** Returns a line for each amount that isn't 0. The keys of `amounts` are messages. */
function yields(amounts: Readonly<Record<string, number | string | undefined>>): string {
  // Drops `undefined`, 0, an empty text and '0'. A formatted amount with a unit becomes `NaN`,
  // which isn't equal to 0, so its line stays.
  const given = Object.entries(amounts).filter(([, amount]) => amount && Number(amount) !== 0);
  return given.map(([message, amount]) => Msg.getPHE(message, amount)).join('\n');
}

classes.register('ScrambleBossWindowView', ScrambleBossWindowView);
