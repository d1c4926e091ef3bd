/*
 * Presents the event before the player enters the city, with figures of the guard and the boss,
 * the schedule and the rewards. The figures come from the NPC and hero tables, and the schedule
 * and items from `ActivityHallCon`, under the ID that `CrossBossCon` holds. Both `FigureSlot`
 * objects belong to the window, which fills them in `update` and disposes of them in `removeUI`.
 */
import { ConstD } from '#data/ConstD';
import { Data } from '#data/Data';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { ActivityHallCon } from '#player/activities/ActivityHallCon';
import { PanelView } from '#ui/PanelView';
import { UI } from '#ui/UI';
import { FigureSlot } from '#ui/widgets/FigureSlot';
import { CrossBossCon, RED } from './CrossBossCon';
import { Ranking } from './rankings';
import type { CrossServerBossStackViewSkin } from './skins';

/** Returns the name of the folder with an NPC's pictures. */
const figureOf = (npcId = 0): string | undefined =>
  Data.getItem('HeroResData', Data.getItem('NpcData', npcId)?.guiseId ?? 0)?.res;

export interface CrossServerBossStackView extends PartsOf<typeof CrossServerBossStackViewSkin> {}

/** Window with the times and rewards of the cross-server boss. A button enters the city. */
export class CrossServerBossStackView extends PanelView {
  static override skin = 'CrossServerBossStackViewSkin';
  readonly #guard = new FigureSlot();
  readonly #boss = new FigureSlot();

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.rewardBtn, () => UI.in.openUI('CrossServerBossRewardView'));
    this.onTap(this.rankBtn, () => UI.in.openUI('CrossServerBossHurtRank', Ranking.PREVIOUS));
    this.onTap(this.challengeBtn, () => CrossBossCon.in?.reqEnterCrossBossCity());
    this.onTap(this.helpBtn, () => UI.in.openUI('IntroductionView', { skinName: this.skinName }));
  }

  override update(): void {
    this.updateImage(this.bgImg, ConstD.getCrossServerRes('bg/1', true));
    this.bindItem(this.challengeBtn, RED);
    const bosses = CrossBossCon.in;
    // Without a `CrossBossCon`, `figureOf` falls back to NPC 0. An NPC without an entry leads to a
    // look-up of 0 in `HeroResData`.
    this.#guard.show(this.guardGrp, figureOf(bosses?.CROSS_BOSS_NPC_ID1));
    this.#boss.show(this.bossGrp, figureOf(bosses?.CROSS_BOSS_NPC_ID2));
    const activity = ActivityHallCon.in?.getInfo_id(bosses?.CROSS_BOSS_ACTIVITY_MGR_ID ?? 0);
    // The figures above don't need the activity. Without it, the time and items stay unchanged.
    if (!activity) return;
    // Removes line breaks, so that the schedule stays on one line.
    this.timeTxt.text = activity.cycleDesc.replace(/[\r\n]/g, '');
    this.itemList.collection = activity.showItemArr;
  }

  protected override removeUI(): void {
    this.#guard.dispose();
    this.#boss.dispose();
  }
}

classes.register('CrossServerBossStackView', CrossServerBossStackView);
