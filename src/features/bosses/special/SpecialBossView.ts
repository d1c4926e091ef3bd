/*
 * Shows the bosses of the chosen tab and the details of the chosen boss, and sends taps on to
 * SpecialBossCon. Control runs downwards: a tab fills the list and selects its first boss, and the
 * selected boss fills the rest of the window. The view changes no progress itself. It redraws when
 * the events of the boss objects arrive, after the server has answered.
 */
import { ConstD } from '#data/ConstD';
import { StarUtils } from '#data/StarUtils';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import { GridLayout } from '#platform/kit/layout/GridLayout';
import type { PartsOf } from '#platform/kit/skin';
import { PanelView } from '#ui/PanelView';
import { UI } from '#ui/UI';
import { UISound } from '#ui/UISound';
import { FigureSlot } from '#ui/widgets/FigureSlot';
import { Red, SpecialBossCon } from './SpecialBossCon';
import type { SpecialBossInfo } from './SpecialBossInfo';
import type { SpecialBossViewSkin } from './skins';

const FIGURE_SIZE = 0.8;
interface Tab {
  readonly label: string;
  readonly bossType: number;
}
/**
 * Index of the tab to show. It can be a number, a string that begins with the number, or the parameters of a
 * link.
 */
type Params = number | string | { readonly extra?: readonly (number | string)[] };

export interface SpecialBossView extends PartsOf<typeof SpecialBossViewSkin> {}

/** Window with the special bosses. Each tab lists the bosses of one type. */
export class SpecialBossView extends PanelView<Params> {
  static override skin = 'SpecialBossViewSkin';
  override commands = [
    Events.specialBossesKnown,
    Events.specialBossLockChanged,
    Events.specialBossPassed,
    Events.specialBossFought,
  ];
  readonly #figure = new FigureSlot();

  get #tab(): Tab | undefined {
    return this.tabBar.selectedItem;
  }
  get #boss(): SpecialBossInfo | undefined {
    return this.bossList.selectedItem;
  }

  protected override initUI(): void {
    this.starList.layout = new GridLayout({ rows: 1, gap: 2 });
    this.bossList.layout = new GridLayout({ rows: 1, gap: 12 });
    this.figureGrp.scaleX = this.figureGrp.scaleY = FIGURE_SIZE;
  }

  protected override addUI(): void {
    super.addUI();
    this.bindSound(this.tabBar, UISound.BTN_MENU);
    this.onProperty(this.tabBar, 'selectedIndex', this.#showTab);
    this.onProperty(this.bossList, 'selectedItem', this.#showBoss);
    // These controls play no sound. Only the tabs do.
    this.addL(this.challengeBtn, 'tap', () => {
      // The tab index goes along so that SpecialBossCon can remember where the fight was started.
      if (this.#boss) SpecialBossCon.in?.reqChallengeTrialBoss(this.#boss.id, this.tabBar.selectedIndex);
    });
    this.addL(this.sweepBtn, 'tap', () => SpecialBossCon.in?.reqSweepTrialBossAll(this.#tab?.bossType ?? 0));
    this.addL(this.resetBtn, 'tap', () => {
      if (this.#boss) SpecialBossCon.in?.reqReflashTrialBossTimes(this.#boss.id);
    });
    this.addL(this.displayGrp, 'tap', () => {
      if (this.#boss) UI.in.openUI('SpecialBossIntView', this.#boss);
    });
  }

  override update(): void {
    this.updateImage(this.scenery, ConstD.getCommonImg('co_bg_1'));
    const { params } = this;
    // A link carries the index as the first element of extra. Other params are the index itself.
    const wanted = typeof params === 'object' ? params?.extra?.[0] : params;
    // parseInt reads leading digits only, so "2_5" opens tab 2. Missing params become the text
    // "undefined", which gives NaN and then tab 0.
    this.tabBar.selectedIndex = Number.parseInt(String(wanted), 10) || 0;
    // Fills the window directly, without relying on a change of selectedIndex, which may already
    // have the wanted value.
    this.#showTab();
  }

  override command(...[code, data]: Heard<this>): void {
    // This event has no data, so it must be handled before data.id is read below. It stands for
    // changes to many bosses, so the whole tab is rebuilt.
    if (code === Events.specialBossesKnown) {
      this.#showTab();
      return;
    }
    const boss = SpecialBossCon.in?.get_sysInfo().bosses.get(data.id);
    if (boss) this.bossList.collection?.refreshItem(boss);
    // The details are redrawn only for the selected boss. For another boss, refreshing its cell is
    // enough.
    if (boss && boss === this.#boss) this.#showBoss();
  }

  #showTab(): void {
    const tab = this.#tab;
    if (!tab) return;
    this.panelBottomView.titleIndex = this.tabBar.selectedIndex;
    this.panelBottomView.title = tab.label;
    // Gives the list its own copy, because getBosses returns the array that the store keeps. If
    // there is no component, the list is empty.
    this.bossList.collection = [...(SpecialBossCon.in?.get_sysInfo().getBosses(tab.bossType) ?? [])];
    this.bossList.selectedIndex = 0;
    this.bindItem(this.sweepBtn, Red.SWEEP, [tab.bossType]);
    // Draws the details even if the selection reports no change.
    this.#showBoss();
  }

  #showBoss(): void {
    const boss = this.#boss;
    if (!boss) return;
    const { type, id, isUnlock, isKilled, resetItem, itemNum } = boss;
    const unlockedState = isKilled ? 'killed' : 'unlock';
    // These names are states of SpecialBossViewSkin, which decide what buttons appear. As in the
    // cells, a lock takes precedence over a victory.
    this.currentState = isUnlock ? unlockedState : 'lock';
    // A difficulty of 3 stars for a boss with at most 5 passes 3 and 5, so the row can keep its
    // length across difficulties.
    StarUtils.setStarData(this.starList, boss.current?.starDifficulty ?? 0, 1, boss.maxStarNum);
    this.#figure.show(this.figureGrp, boss.bossPic);
    this.dropList.collection = boss.currentDrops;
    this.firstList.collection = boss.firstDrops;
    this.passedImg.visible = boss.level > 0;
    this.conditionTxt.text = boss.get_conditionStr();
    // The button sends the same request in both cases. Once the boss has been passed, the server
    // answers it with a sweep, and the label says so.
    const label = boss.isCanSweep ? 'special_boss_sweep' : 'special_boss_challenge';
    this.challengeBtn.label = Msg.getContent(label);
    this.costView.itemId_1 = resetItem;
    this.costView.costNum_1 = itemNum;
    // Bound again for each boss, because the checks behind the red tips need its type and ID.
    this.bindItem(this.challengeBtn, Red.CHALLENGE, [type, id]);
    this.bindItem(this.resetBtn, Red.RESET, [type, id]);
  }

  protected override removeUI(): void {
    this.#figure.dispose();
  }
}

classes.register('SpecialBossView', SpecialBossView);
