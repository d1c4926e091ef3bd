/*
 * Draws the tower page from the player's `maxTowerId`: the floor to fight next, its rewards, and
 * either a normal challenge or a pass without a fight. `updateAll` draws the floor and requests
 * the ranking, whose answer arrives later as an event and fills the top three. `DungeonCon` holds
 * the automatic challenge. The page switches it on or off, shows its countdown, and turns it off
 * when it closes.
 */
import { DropGroupUtils } from '#data/DropGroupUtils';
import { EXPERIENCE, Item } from '#data/items';
import { SceneType } from '#data/scenes';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { Ranking } from '#player/ranks/Ranking';
import type { AutoStart } from '#ui/common/AutoStart';
import { bob, stopBob } from '#ui/common/bob';
import { RedManager } from '#ui/red/RedManager';
import { StackViewBase } from '#ui/StackViewBase';
import { UI } from '#ui/UI';
import { listNamedRewards } from '#ui/widgets/listRewards';
import { BOX_RED, DungeonCon, TOWER_RED } from '../material/DungeonCon';
import type { TowerRank } from './DungeonTowerRankItem';
import {
  canAutoPass,
  FLOORS_OF_LAYER,
  type Floor,
  floorsOf,
  floorText,
  fullText,
  layerText,
  stopFloor,
} from './floors';
import type { DungeonTowerSkin } from './skins';

/**
 * The same number as in `SHOP_TAG_2002`, so the button's red point belongs to the page that it
 * opens.
 */
const SHOP_PAGE = 2002;
const RANKING = 'tower';

const SHOWN_AWARDS = 5;
const SHOWN_FLOORS = 5;
const PLACES = [1, 2, 3];

/** Highest position of the button that moves up and down, in pixels from the top of the page. */
const UPPER = 668;
/** Lowest position of the button that moves up and down, in pixels from the top of the page. */
const LOWER = 678;

export interface DungeonTower extends PartsOf<typeof DungeonTowerSkin> {}

/** Tower page with the next floor, its rewards, and the top three players. */
export class DungeonTower extends StackViewBase {
  static override skin = 'DungeonTowerSkin';
  override commands = [Events.towerSwept, Events.maxTowerIdChanged, Events.sceneLeft, Events.rankingKnown];

  protected override initUI(): void {
    listNamedRewards(this.froolList, SHOWN_AWARDS);
  }

  protected override onShow(): void {
    RedManager.onOpen(TOWER_RED, false);
  }

  protected override addUI(): void {
    super.addUI();
    this.regUI(this, 'FB-TTT');
    this.regUI(this.challageBtn, 'FB-TTT-TZAN');
    this.regGuide('DungeonTower.DungeonTower', this.#challenge);
    // Both lists start from the top whenever the page is built.
    this.rankList.scrollV = this.froolList.scrollV = 0;
    this.bindItem(this.boxItem, BOX_RED);
    const shopRed = RedManager.SHOP_TAG_2002;
    if (shopRed) this.bindItem(this.shopBtn, shopRed);
    this.onTap(this.challageBtn, this.#challenge);
    this.onTap(this.boxItem, () => Player.in?.hall.sweepEverydayTower());
    this.onTap(this.rankLab, () => UI.in.openUI('DungeonTowerRankView'));
    this.addL(this.shopBtn, 'tap', () => Player.in?.shop?.openShopUI(SHOP_PAGE));
    this.addL(this.oneStageBtn, 'tap', () => Player.in?.reqAutoPassTower());
    this.addL(this.checkBox, 'change', () => this.#setAuto(this.checkBox.selected));
    // `removeUI` closes this with the same function and the same `this`.
    this.#auto?.open(this.#showAuto, this);
  }

  override update(): void {
    if (!Player.in) return;
    // Must run before the flag is read. If the next floor can be passed without a fight, or none
    // is left, `updateAll` clears `isAutoChallengeTower`, and the next step then leaves the
    // automatic challenge off.
    this.updateAll();
    // Turns the automatic challenge on after a victory, and off in all other cases.
    this.#setAuto(!!DungeonCon.in?.isAutoChallengeTower);
  }

  override command(...[code, data]: Heard<this>): void {
    if (code === Events.rankingKnown) {
      if (data.type === RANKING) this.#showTopThree();
    } else if (code === Events.towerSwept) {
      // A `result` other than 0 means that nothing was claimed, so nothing is redrawn. On success,
      // `updateAll` is enough: `update` would also switch the automatic challenge according to the
      // flag.
      if (!data.result) this.updateAll();
    } else if (code === Events.maxTowerIdChanged || data.sceneType === SceneType.TOWER) this.update();
  }

  protected override removeUI(): void {
    // Clears the flag as well as the countdown, so opening the page again doesn't resume the
    // automatic challenge.
    this.#setAuto(false);
    this.#auto?.close(this.#showAuto, this);
    for (const control of [this.specialGrp2, this.specialGrp3]) stopBob(control);
  }

  /**
   * Passed as a callback without binding, so it must not use `this`.
   */
  #challenge(): void {
    Player.in?.challengeEverydayTower();
  }

  updateAll(): void {
    const { current, next } = floorsOf(Player.in?.maxTowerId ?? 0);
    // With a `maxTowerId` of 0, both are the first floor, and it is shown as the next one. After
    // the last floor `next` is missing, so the page stays on the floor that was passed.
    const floor = next ?? current;
    if (floor) {
      this.#showFloor(floor);
      if (next) this.#showNext(next);
      else this.#showLast(floor);
    }
    // Requested even if there is no floor to show. The answer comes back through `command`.
    Ranking.in?.getRankList(RANKING, Player.in?.union ?? 0);
  }

  #showFloor(floor: Floor): void {
    const exp = Item.getItemObject(0, EXPERIENCE, floor.exp ?? 0);
    const award = DropGroupUtils.getAllDropItems(floor.firstAward ?? 0);
    this.froolList.collection = exp ? [...award, exp] : award;
    this.froolLab.text = Msg.getPHE('everyday_tower_floor_award', floor.floor);
    this.guardTi.text = layerText(floor.layer);
    // Lists five floors from the highest down, with two above the current one where the layer
    // allows it. Floor 7 gives 9 to 5 and selects index 2. Floor 1 would give 3, so the minimum of
    // 5 applies and index 4 is selected. Floor 10 is capped at 10, with index 0.
    const top = Math.max(SHOWN_FLOORS, Math.min(FLOORS_OF_LAYER, floor.floor + 2));
    this.roundList.collection = Array.from({ length: SHOWN_FLOORS }, (_, index) => floorText(top - index));
    this.roundList.selectedIndex = top - floor.floor;
  }

  #showNext(next: Floor): void {
    const isAtOnce = canAutoPass(next);
    this.#showButtons(isAtOnce);
    this.autoChallengeGrp.visible = !isAtOnce;
    if (isAtOnce) {
      this.#setAuto(false);
      // Names the floor where passing will stop, which is the first one that still needs a fight,
      // or the last floor of the tower.
      this.stageTxt.markup = Msg.getPHE('everyday_stage_text', fullText(stopFloor(next)));
    }
    this.currentFloorTxt.text = Msg.getPHE('everyday_challenging', fullText(next));
    const level = Msg.getPHE('common_level_desc', next.minLv ?? 0);
    this.currentLvTxt.text = Msg.getPHE('everday_lv_limit', level);
  }

  /** Shows the last floor, after the player has passed it. */
  #showLast(last: Floor): void {
    // No floor is left to pass, so the normal button stays, without the automatic challenge.
    this.#showButtons(false);
    this.autoChallengeGrp.visible = false;
    this.#setAuto(false);
    this.currentFloorTxt.text = fullText(last);
    this.currentLvTxt.text = Msg.getPHE('common_level_desc', last.minLv ?? 0);
  }

  #showButtons(isAtOnce: boolean): void {
    this.challageBtn.visible = this.specialGrp2.visible = !isAtOnce;
    this.oneStageBtn.visible = this.specialGrp3.visible = isAtOnce;
    // Only the visible group may move. The hidden one is stopped first, because an earlier call
    // may have set it moving.
    const [floating, resting] = isAtOnce
      ? [this.specialGrp3, this.specialGrp2]
      : [this.specialGrp2, this.specialGrp3];
    stopBob(resting);
    bob(floating, UPPER, LOWER);
  }

  #showTopThree(): void {
    const rows = (Ranking.in?.getRankInfoByType(RANKING) ?? []) as readonly TowerRank[];
    const nobody = Msg.getPHE('rank_no_boby_get_rank');
    // Takes the places by position, so the rows must be sorted by rank without gaps. With one
    // known player, places 2 and 3 get a placeholder. It has no `maxTowerId`, so its row shows no
    // floor.
    this.rankList.collection = PLACES.map(rank => rows[rank - 1] ?? { rank, name: nobody });
  }

  get #auto(): AutoStart | undefined {
    return DungeonCon.in?.autoTower;
  }

  #setAuto(isOn: boolean): void {
    const dungeons = DungeonCon.in;
    // Turning off also forgets the wish to continue after a victory. Turning on doesn't set the
    // flag, which is left to other code.
    if (dungeons && !isOn) dungeons.isAutoChallengeTower = false;
    dungeons?.autoTower.set(isOn);
  }

  /**
   * Runs when `autoTower` reports a change, and sets the checkbox from its state, so the box also
   * follows changes that the player didn't make.
   */
  #showAuto(): void {
    const isOn = !!this.#auto?.isOn;
    this.checkBox.selected = isOn;
    this.autoInfo.text = isOn
      ? Msg.getPHE('auto_challenge_count_down', this.#auto!.left)
      : Msg.getPHE('auto_challenge_off');
  }
}

classes.register('DungeonTower', DungeonTower);
