/*
 * Draws the line-up, the remaining fights and the score from the state in `KingHonor` and
 * `Player`, and passes taps on as requests or as a call to the line-up editor. `update` redraws
 * everything, whereas `command` redraws just the part that an event concerns. Matching and editing
 * both ask `canMatch` first, which shows a message outside the opening hours.
 */
import { ConstD } from '#data/ConstD';
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { DisplayEvent } from '#platform/engine/events';
import type { ItemTap } from '#platform/kit/List';
import { RowLayout } from '#platform/kit/layout/BoxLayout';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { PanelView } from '#ui/PanelView';
import { UI } from '#ui/UI';
import { bindHeaderButtons } from './headerButtons';
import { KingHonor } from './KingHonor';
import { type KingHonorEmbattleInfo, Slot } from './KingHonorEmbattleInfo';
import type { HonorStackViewSkin } from './skins';

/** Colours of the number of fights that are left. */
const SOME_LEFT = 0x86310c;
const NONE_LEFT = 0xc00c0c;

/**
 * Sets the renderers and layouts of the two lists that show a line-up. In `heroList`, empty slots have a
 * different renderer.
 */
export function layLineUp({
  heroList,
  helpBattleList,
}: Pick<HonorStackView, 'heroList' | 'helpBattleList'>): void {
  // The renderer depends on the ID, so a slot changes its look when a companion is set or removed.
  // The hero slot is filled as soon as the avatar ID is above 0.
  heroList.rendererFor = ({ id }: KingHonorEmbattleInfo) =>
    id > 0 ? 'HonorHeroItemBtnView' : 'HonorHeroBtnView';
  heroList.layout = new RowLayout({ gap: 10 });
  helpBattleList.layout = new RowLayout({ gap: 20 });
}

export interface HonorStackView extends PartsOf<typeof HonorStackViewSkin> {}

/** Main window of king honor. It shows the player's line-up and starts the search for an opponent. */
export class HonorStackView extends PanelView {
  static override skin = 'HonorStackViewSkin';
  override modal = false;
  override commands = [Events.lineUpChanged, Events.kingHonorTimesChanged, Events.honorRankingKnown];

  protected override initUI(): void {
    layLineUp(this);
  }

  protected override addUI(): void {
    super.addUI();
    // The answer dispatches `honorRankingKnown`, which leads to `#showScore`. Until then, the
    // window shows the score that is already stored, or 0.
    KingHonor.in?.reqKingHonorRank();
    bindHeaderButtons(this, HonorStackView.skin);
    this.onTap(this.matchBtn, this.#match);
    this.onTap(this.exchangeBtn, () => {
      // The button opens the editor at the hero slot, whereas a tap in a list opens it at the
      // tapped slot.
      if (KingHonor.in?.canMatch()) this.#edit(KingHonor.in.getEmbattleInfoByType(Slot.HERO));
    });
    // The two lists act as one selection. Each entry pairs a list with the one whose selection
    // must be cleared when it is tapped.
    for (const [list, other] of [
      [this.heroList, this.helpBattleList],
      [this.helpBattleList, this.heroList],
    ]) {
      this.addL(list, 'itemTap', ({ data }: DisplayEvent<ItemTap<KingHonorEmbattleInfo>>) => {
        other.selectedIndex = -1;
        // If editing isn't possible now, the tapped slot is deselected again, so no selection
        // stays without an open editor.
        if (KingHonor.in?.canMatch()) this.#edit(data.item);
        else list.selectedIndex = -1;
      });
    }
  }

  #match(): void {
    // Reading `embattleList` also refreshes the hero. Repeated taps are stopped in
    // `reqApplyKingHonor`, not here.
    if (KingHonor.in?.canMatch()) KingHonor.in.reqApplyKingHonor(KingHonor.in.embattleList);
  }

  #edit(data: KingHonorEmbattleInfo | undefined): void {
    UI.in.openUI('HonorLineUpView', { data, state: 'honor_state' });
  }

  override update(): void {
    const honor = KingHonor.in;
    if (!honor) return;
    this.updateImage(this.bgImg, ConstD.getKingHonorBg('2'));
    this.#showLineUp();
    this.#showTimes();
    this.#showScore();
  }

  override command(...[code]: Heard<this>): void {
    // The last branch stands for `honorRankingKnown`. An event that is added to `commands` needs
    // its own branch, or it would refresh the score.
    if (code === Events.lineUpChanged) this.#showLineUp();
    else if (code === Events.kingHonorTimesChanged) this.#showTimes();
    else this.#showScore();
  }

  #showLineUp(): void {
    const { gloryKingData, nextGloryKingData } = KingHonor.in ?? {};
    // Between two periods, the description of the coming one is shown.
    this.activityDesc.text = (gloryKingData ?? nextGloryKingData)?.activityDesc ?? '';
    // The bounds are inclusive slot numbers: 0 to 2 go to the large figures, and 3 to 5 to the
    // icons below.
    this.heroList.collection = KingHonor.in?.getEmbattleInfos(Slot.HERO, Slot.WAR_SPIRIT);
    this.helpBattleList.collection = KingHonor.in?.getEmbattleInfos(Slot.PET, Slot.STOIC);
  }

  #showTimes(): void {
    const times = Player.in?.kingHonorTimes ?? 0;
    this.currentWinTimes.text = times;
    this.currentWinTimes.textColor = times > 0 ? SOME_LEFT : NONE_LEFT;
  }

  #showScore(): void {
    // `myRank` is undefined before the first ranking arrives, which gives 0 for both numbers.
    const { score = 0, winTimes = 0 } = KingHonor.in?.myRank ?? {};
    this.scoreTxt.text = score;
    this.totalWinTimes.text = winTimes;
  }
}

classes.register('HonorStackView', HonorStackView);
