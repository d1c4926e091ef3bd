/*
 * Draws a recommended feature with its stars, power and ranking, and a list of sources that can be
 * folded out. Data flows from a `StrongInfo` through `update`, while the command for a received
 * ranking redraws only the rank. `openSourceId` of the player's `PlayerStrong` tells one row to
 * unfold by itself, and this row clears it. The sources are drawn by the second class, which opens
 * their links.
 */
import { StarUtils } from '#data/StarUtils';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { PHE } from '#framework/messages/PHE';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { TouchEvent } from '#platform/engine/events';
import type { PartsOf } from '#platform/kit/skin';
import { ActivityHallCon } from '#player/activities/ActivityHallCon';
import { FuncInfo } from '#player/functions/FuncInfo';
import { NewFunction } from '#player/functions/NewFunction';
import { Player } from '#player/Player';
import { Ranking } from '#player/ranks/Ranking';
import { ItemView } from '#ui/ItemView';
import { LinkUtils } from '#ui/links/LinkUtils';
import { show } from '#ui/widgets/show';
import type { StrongInfo } from './StrongInfo';
import type { StrongItemSkin, StrongSourceItemSkin } from './skins';
import type { StrongSource } from './tables';

const WINDOW = ['StrongView'];

export interface StrongItem extends PartsOf<typeof StrongItemSkin> {}

/** Row of a recommended feature, with the places where the player can get material for this feature. */
export class StrongItem extends ItemView<StrongInfo> {
  static override skin = 'StrongItemSkin';
  override commands = [Events.rankingKnown];

  protected override addUI(): void {
    super.addUI();
    this.abilityBar.labelFunction = value => Msg.getPHE('strong_item_ability', Math.round(value));
    this.addL(this.itemGroup, 'tap', () => this.#unfold(!this.sourceGroup.visible));
    this.onTap(this.linkBtn, (event: TouchEvent) => {
      // Keeps the tap from also reaching the listener of `itemGroup`, which would fold or unfold
      // the sources.
      event.stop();
      // Read at the time of the tap, because the row can have received other data since `addUI`.
      const { linkType, linkParam } = this.data;
      if (linkType) LinkUtils.openTypeLink(linkType, linkParam, WINDOW);
    });
  }

  override update(): void {
    if (!this.data) return;
    const { id, funcId, activityId, linkType, rankingName } = this.data;
    const row = NewFunction.newFunctionCfg(funcId);
    this.updateImage(this.funcIcon, String(row?.icon ?? ''));
    this.updateImage(this.funcName, row?.titleRes ?? '');
    this.activityIcon.visible = !!activityId && !!ActivityHallCon.in?.checkIsInCycle(activityId);
    show(this.descTxt, !rankingName);
    this.descTxt.runs = rankingName || !row ? [] : new FuncInfo(row).plainStory;
    this.linkBtn.visible = !!linkType;
    this.#showAbility();
    show(this.rankTxt, !!rankingName);
    if (rankingName) {
      // Asks for the ranking, then shows the rank known so far; `command` corrects it when the
      // ranking arrives.
      Ranking.in?.getRankList(rankingName, Player.in?.union ?? 0, true);
      this.#showRank();
    }
    const advice = Player.in?.playerStrong;
    const isFirst = advice?.openSourceId === id;
    // Cleared after use, so that the row unfolds by itself only once and a later update folds it
    // again.
    if (isFirst) advice.clearOpenSourceId();
    this.#unfold(isFirst);
  }

  override command(...[, { type }]: Heard<this>): void {
    // A row without a ranking has an empty name, which an event with an empty type must not match.
    if (type && type === this.data?.rankingName) this.#showRank();
  }

  #showAbility(): void {
    const { showAbilityBar, ability, recommendCfg, curStar } = this.data;
    StarUtils.setStarData(this.starList, curStar, 1, curStar);
    const target = showAbilityBar ? (recommendCfg?.ta ?? 0) : 0;
    show(this.abilityBar, target > 0);
    this.abilityBar.minimum = 0;
    // Leaves room for a power above the target: 120 with a target of 100 gives a full bar with the
    // maximum 120.
    this.abilityBar.maximum = Math.max(ability, target);
    this.abilityBar.value = target ? ability : 0;
  }

  #showRank(): void {
    // An unknown ranking gives 0 and so the message for players without a rank.
    const rank = Ranking.in?.getSelfRank(this.data.rankingName) ?? 0;
    const text = Msg.getPHE(rank > 0 ? 'strong_in_rank_msg' : 'strong_no_rank_msg', rank);
    this.rankTxt.markup = text;
  }

  /**
   * A row without sources stays folded. Folding also empties the list, and works for a row without
   * data.
   */
  #unfold(isOpen: boolean): void {
    const isShown = isOpen && !!this.data?.hasSource;
    this.sourceList.collection = isShown ? this.data.sourceList : [];
    show(this.sourceGroup, isShown);
  }

  protected override removeUI(): void {
    this.abilityBar.labelFunction = undefined;
    this.#unfold(false);
  }
}

export interface StrongSourceItem extends PartsOf<typeof StrongSourceItemSkin> {}

export class StrongSourceItem extends ItemView<StrongSource> {
  static override skin = 'StrongSourceItemSkin';

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.linkBtn, () => {
      const { linktype = 0, linkparam } = this.data;
      LinkUtils.openTypeLink(linktype, linkparam, WINDOW);
    });
  }

  override update(): void {
    if (!this.data) return;
    const { name = '', content = '', linktype } = this.data;
    this.nameTxt.text = name;
    this.contentTxt.markup = PHE.format(content);
    this.linkBtn.visible = !!linktype;
  }
}

classes.register('StrongItem', StrongItem);
classes.register('StrongSourceItem', StrongSourceItem);
