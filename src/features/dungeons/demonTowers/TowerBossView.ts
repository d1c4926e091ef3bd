/*
 * Shows the bosses of the current stage in one of two modes, depending on the tower's `setBoss`.
 * When it is off, a row calls its boss. When it is on, the rows have check boxes that write to the
 * tower's `setColor` map, and closing the window either starts the automatic challenge or drops
 * the choice. Whoever opens the window for choosing has to set `setBoss` first, because `onOpen`
 * and the rows read it.
 */
import { CurrencyConstD } from '#data/CurrencyConstD';
import { Feature } from '#data/features';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { App } from '#platform/core/App';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { PlatformUtils } from '#player/payment/PlatformUtils';
import { functionOf } from '#player/purchases/sources';
import { bob, stopBob } from '#ui/common/bob';
import { getCostItem } from '#ui/common/costs';
import { formatCycleTimeStr } from '#ui/common/texts';
import { DialogView } from '#ui/DialogView';
import { ItemView } from '#ui/ItemView';
import { show } from '#ui/widgets/show';
import { forBoth, kindOf, towerOf } from './kinds';
import type { DarkTowerBossItemSkin, DarkTowerBossWindowSkin } from './skins';
import type { DarkTowerSubData } from './TowerStage';

const FLOAT = [708, 718] as const;

export interface TowerBossView extends PartsOf<typeof DarkTowerBossWindowSkin> {}

/**
 * Window with the bosses of the stage. The player calls a boss, or selects colours for the automatic
 * challenge.
 */
export class TowerBossView extends DialogView {
  override commands = [kindOf(this).events.entered, Events.sceneLeft];
  /**
   * Tells `onClose` whether the start button closed the window or the player cancelled.
   */
  #isStarted = false;

  protected override onOpen(): void {
    const tower = towerOf(this);
    if (!tower?.setBoss) return;
    this.#isStarted = false;
    tower.setColor.clear();
    // All colours start selected. Bosses of the same colour share one entry, so colours 3, 3 and 5
    // give two entries.
    for (const { color } of tower.getData()?.getBossList() ?? []) tower.setColor.set(color, true);
  }

  protected override initUI(): void {
    this.bossList.itemRenderer = `${kindOf(this).name}BossItemView`;
  }

  protected override addUI(): void {
    super.addUI();
    // Updates all check boxes after a tap, because each check box selects all bosses of the same colour.
    this.addL(this.bossList, 'tap', () => {
      for (const [, row] of this.bossList.shownRenderers)
        if (row instanceof TowerBossItemView) row.showChoice();
    });
    this.onTap(this.rechargeBtn, () => PlatformUtils.openPay());
    this.onTap(this.startBtn, () => {
      // Has to be set before `close`, because `onClose` reads it.
      this.#isStarted = true;
      this.close();
    });
  }

  override update(): void {
    const tower = towerOf(this);
    const stage = tower?.getData();
    const { itemId, power } = kindOf(this);
    if (!tower || !stage) return;
    this.powerTxt.text = Msg.getPHE('dark_tower_boss_need_power', stage.vit);
    this.bossList.collection = stage.getBossList();
    // A missing player counts as having no power. With `vit` 20, a power of 15 is short and 20 is
    // enough.
    const isShort = (Player.in?.[power] ?? 0) < stage.vit;
    const mayRecharge = !tower.setBoss && isShort && !!functionOf(Feature.FIRST_RECHARGE);
    show(this.startBtn, tower.setBoss);
    show(this.rechargeBtn, mayRecharge);
    show(this.specialGrp, mayRecharge);
    // `update` can run many times while the window is open. The old animation ends here, also when
    // the group has just been hidden, and starts afresh below.
    stopBob(this.specialGrp);
    if (!mayRecharge) return;
    this.specialItem.data = getCostItem(itemId);
    bob(this.specialGrp, ...FLOAT);
  }

  protected override removeUI(): void {
    stopBob(this.specialGrp);
  }

  /**
   * In the choosing mode, closing without the start button clears the colours and dispatches
   * `unchosen`, on which `TowerRoomView` unselects its button for the automatic challenge.
   * `setBoss` is turned off in both cases, so that the next opening shows the bosses for calling
   * unless the mode is set again.
   */
  protected override onClose(): void {
    const tower = towerOf(this);
    if (tower?.setBoss) {
      if (this.#isStarted) tower.setAutoChallenge(true);
      else {
        tower.setColor.clear();
        App.dispatch(kindOf(this).events.unchosen);
      }
      tower.setBoss = false;
    }
    this.#isStarted = false;
  }
}

export interface TowerBossItemView extends PartsOf<typeof DarkTowerBossItemSkin> {}

/**
 * Row of one boss. It shows either a button to call the boss or a check box for its colour, and
 * counts down to the respawn.
 */
export class TowerBossItemView extends ItemView<DarkTowerSubData> {
  override commands = [kindOf(this).events.fight];

  protected override addUI(): void {
    super.addUI();
    // The mode is read when the row's UI is added. A later change of `setBoss` does not swap the
    // check box and the button.
    const isChoosing = !!towerOf(this)?.setBoss;
    show(this.lockBox, isChoosing);
    show(this.challengeGroup, !isChoosing);
    this.onTap(this.challengeBtn, this.#challenge);
    this.onTap(this.lockBox, this.#choose);
  }

  override update(): void {
    const { data } = this;
    if (!data) return;
    if (kindOf(this).hasGuides) {
      this.regUI(this.challengeBtn, `HAZT-BOSSLB-TZAN:${data.id}`);
      this.regGuide(`DarkTowerBossItemView.onChallengeTap:${data.id}`, this.#challenge);
    }
    this.updateImage(this.quality, `boss_quality_${data.color}`);
    this.updateImage(this.bossIcon, data.headIcon);
    this.nameTxt.text = data.name;
    this.powerTxt.text = Msg.getPHE('common_ability_desc', CurrencyConstD.formatMoney(data.power, true));
    this.stateTxt.text = Msg.getContent('common_killed');
    this.itemList.collection = data.getShowReward();
    this.showChoice();
    this.#showState();
  }

  override command(): void {
    this.#showState();
  }

  #challenge(): void {
    if (this.data) towerOf(this)?.callBoss(this.data.id);
  }

  #choose(): void {
    const tower = towerOf(this);
    // The choice is stored by colour, not by boss. Unselecting one boss of colour 3 therefore
    // unselects the others of that colour as soon as `showChoice` reads the map again.
    if (tower?.setBoss && this.data) tower.setColor.set(this.data.color, this.lockBox.selected);
  }

  showChoice(): void {
    this.lockBox.selected = !!this.data && !!towerOf(this)?.setColor.get(this.data.color);
  }

  #showState(): void {
    // A boss that was never killed gives -1 and counts as ready. Because of the rounding, the
    // button appears once more than half a second has passed since the respawn: -0.4 still shows
    // the time, -0.6 becomes -1 and shows the button.
    const left = Math.round(this.data?.left ?? -1);
    const isReady = left < 0;
    show(this.challengeBtn, isReady);
    show(this.timeTxt, !isReady);
    show(this.stateTxt, !isReady);
    if (isReady) {
      this.removeTask(this.hashCode);
      return;
    }
    this.timeTxt.text = formatCycleTimeStr(left);
    // Each run calculates the remaining time anew from the server time, so delayed runs do not add
    // up to an error.
    this.addCycle(1000, this.#showState);
  }
}

forBoth('BossView', TowerBossView, 'BossWindowSkin');
forBoth('BossItemView', TowerBossItemView, 'BossItemSkin');
declare module '#platform/core/classes' {
  interface Classes extends Record<`${'Dark' | 'Soul'}TowerBossView`, typeof TowerBossView> {}
  interface Classes extends Record<`${'Dark' | 'Soul'}TowerBossItemView`, typeof TowerBossItemView> {}
}
