/*
 * Shows the rankings as tabs, with the list, the first player's figure and the buttons for
 * worshipping. Selecting a tab first shows what the client already knows and then asks the server.
 * The answer comes back as an event and fills the list again if its ranking is still selected.
 * `#chosen` carries the selection across updates, and `#target` always follows the list shown
 * last.
 */
import { ConstD } from '#data/ConstD';
import { GOLD } from '#data/CurrencyConstD';
import { Data } from '#data/Data';
import type { RankData } from '#data/tables';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { ALL_RED, ONE_RED, type RankEntry, Ranking } from '#player/ranks/Ranking';
import { CommonUtils } from '#ui/CommonUtils';
import { setBtnEnabled } from '#ui/common/locks';
import { PanelView } from '#ui/PanelView';
import { show } from '#ui/widgets/show';
import type { RankingInterfaceSkin } from './skins';

const SCALE = 0.7;

export interface RankingInterfaceView extends PartsOf<typeof RankingInterfaceSkin> {}

/** Window with all rankings. Shows the list of the selected ranking, and the figure of its first player. */
export class RankingInterfaceView extends PanelView<{ readonly type?: string } | undefined> {
  static override skin = 'RankingInterfaceSkin';
  override commands = [Events.rankingKnown, Events.worshipped];

  /** First player of the selected ranking. */
  #target: RankEntry | undefined;
  /** Name of the selected ranking. It stays selected when the window is updated. */
  #chosen: string | undefined;

  /**
   * Empty while no tab is selected.
   */
  get #type(): string {
    return (this.tabList.selectedItem as RankData | undefined)?.name ?? '';
  }

  /**
   * Replaces the choice from an earlier opening, even with undefined, in which case `update`
   * selects the first tab.
   */
  protected override onOpen(): void {
    this.#chosen = this.params?.type;
  }

  protected override addUI(): void {
    super.addUI();
    if (Ranking.in) Ranking.in.openUIParam = this.params;
    // Reads `#target` at the time of the tap, so the handler stays right when the ranking changes.
    // In an empty ranking the tap does nothing.
    this.onTap(this.worshipBtn, () => {
      if (this.#target) Ranking.in?.worshipRank(this.#target.rankType);
    });
    this.onTap(this.oneKeyBtn, () => Ranking.in?.onKeyWorship());
    this.onTap(this.backBtn, this.close);
    this.addL(this.tabList, 'change', this.#onTab);
  }

  override update(): void {
    const ranking = Ranking.in;
    if (!ranking) return;
    const types = ranking.rankCfgList;
    this.tabList.collection = types;
    // `findIndex` gives -1 for an unknown or missing name, and the maximum turns this into the
    // first tab.
    this.tabList.selectedIndex = Math.max(
      0,
      types.findIndex(({ name }) => name === this.#chosen),
    );
    this.tabScroller.stopScroll();
    this.tabList.scrollV = 0;
    this.updateImage(this.goldIcon, ConstD.getCurrencyIconByType(GOLD));
    this.expIcon.source = ConstD.getExpIcon();
    this.updateImage(this.bgImg, ConstD.getCommonImg('co_bg_2'));
    // Called directly, so that the list is filled and requested even if the selected index has not
    // changed.
    this.#onTab();
  }

  override command(...[code, { type }]: Heard<this>): void {
    // Worshipping changes only what the buttons allow. Filling the list again would also scroll it
    // back to the top.
    if (code === Events.worshipped) this.#showButtons();
    else if (type === this.#type) this.#showList();
  }

  #onTab(): void {
    // Must be stored here, or the next `update` would go back to the ranking selected before.
    this.#chosen = this.#type;
    this.bindItem(this.worshipBtn, ONE_RED, [this.#type]);
    this.#showList();
    // Comes after `#showList`, so that known entries are visible while the request is on its way.
    Ranking.in?.getRankList(this.#type, Player.in?.union ?? 0);
  }

  #showList(): void {
    const ranking = Ranking.in;
    if (!ranking) return;
    const entries = ranking.getRankInfoByType(this.#type);
    // Undefined for an empty ranking, which shows `noDataGroup`, clears the name and unloads the
    // figure.
    this.#target = entries[0];
    this.rankScroller.stopScroll();
    this.rankList.collection = entries;
    this.rankList.scrollV = 0;
    show(this.noDataGroup, !this.#target);
    const rank = ranking.getSelfRank(this.#type);
    this.myRankTxt.text = rank > 0 ? rank : Msg.getContent('un_rank');
    this.goldTxt.text = Data.getSystemParam('RANK_WORSHIP_GOLD') ?? '0';
    this.expTxt.text = Data.getSystemParam('RANK_WORSHIP_EXP') ?? '0';
    this.#showFigure();
    this.#showButtons();
  }

  #showFigure(): void {
    const { upAvatarId, battleweaponId, battlefashionId, name = '' } = this.#target ?? {};
    this.firstNameTxt.text = name;
    if (this.#target)
      CommonUtils.renderPlayer(this.figure, SCALE, upAvatarId, battleweaponId, battlefashionId);
    else CommonUtils.unloadPlayer(this.figure);
  }

  /** Enables the buttons for worshipping while the player can still use them. */
  #showButtons(): void {
    const ranking = Ranking.in;
    const canOne = !!ranking?.checkCanWorship(this.#type, false);
    setBtnEnabled(this.worshipBtn, canOne);
    // If the selected ranking can be worshipped, the button for all of them is enabled too,
    // without the second check.
    const canAll = canOne || !!ranking?.checkCanWorShipInAll();
    setBtnEnabled(this.oneKeyBtn, canAll);
    this.bindItem(this.oneKeyBtn, ALL_RED);
  }

  protected override removeUI(): void {
    if (Ranking.in) Ranking.in.openUIParam = undefined;
    CommonUtils.unrenderPlayer(this.figure);
    this.tabList.selectedIndex = 0;
  }
}

classes.register('RankingInterfaceView', RankingInterfaceView);
