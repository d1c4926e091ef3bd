/*
 * Shows both line-ups while the players wait for the fight. The player's own side comes from the
 * slots in `KingHonor`, and the opponent's side is built from the plain IDs in `opponentData`,
 * wrapped in the same slot type so that both sides can use the same kind of list. For a while the
 * window resists closing, and a timer lifts that.
 */
import { ConstD } from '#data/ConstD';
import { classes } from '#platform/core/classes';
import { RowLayout } from '#platform/kit/layout/BoxLayout';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { DialogView } from '#ui/DialogView';
import { KingHonor } from './KingHonor';
import { KingHonorEmbattleInfo, Slot } from './KingHonorEmbattleInfo';
import type { HonorMatchLoadViewSkin } from './skins';

/** Milliseconds after which the player can close the window if the fight hasn't started. */
const PATIENCE = 15_000;

/** Order in which the window shows the hero, the war spirit and the soldier. */
const HEROES = [Slot.HERO, Slot.WAR_SPIRIT, Slot.SOLDIER] as const;
/**
 * Slots of the second list on each side, in display order.
 */
const HELPERS = [Slot.PET, Slot.PERI, Slot.STOIC] as const;

export interface HonorMatchLoadView extends PartsOf<typeof HonorMatchLoadViewSkin> {}

/** Window with the line-ups of both players. It is shown before the fight starts. */
export class HonorMatchLoadView extends DialogView {
  static override skin = 'HonorMatchLoadViewSkin';
  override centerOffsetV = 0;

  protected override initUI(): void {
    const lists = [this.redHeroList, this.redHelpItemList, this.blueHeroList, this.blueHelpItemList];
    for (const list of lists) list.layout = new RowLayout({ gap: 15 });
  }

  protected override addUI(): void {
    super.addUI();
    // Without the timer below, a fight that never starts would leave the player stuck behind this
    // window.
    this.autoClose = false;
    this.after(PATIENCE, () => {
      this.autoClose = true;
    });
  }

  override update(): void {
    const honor = KingHonor.in;
    if (!honor) return;
    this.updateImage(this.bgImg, ConstD.getKingHonorBg('3'));
    const { name = '', icon = 0 } = Player.in ?? {};
    this.redPlayerName.text = name;
    this.redPlayerIcon.data = icon;
    // Picks the slots by type instead of cutting a range, because the display order puts the war
    // spirit before the soldier.
    this.redHeroList.collection = HEROES.map(type => honor.embattleList[type]);
    this.redHelpItemList.collection = HELPERS.map(type => honor.embattleList[type]);
    this.#showOpponent();
  }

  #showOpponent(): void {
    const other = KingHonor.in?.opponentData;
    this.bluePlayerName.text = other?.name ?? '';
    this.bluePlayerIcon.data = other?.icon;
    // Hidden without an opponent, so that no empty portrait stands beside the empty name.
    this.bluePlayerIcon.visible = !!other;
    const { avatarId, soliderId, warSpiritId, petId, spiritId, armorGuiseId, btImgId } = other ?? {};
    // Indexed by slot type, so the order must follow the numbers in `Slot`: `Slot.HERO` is 0 and
    // takes `avatarId`. Two swapped entries would put an ID into a slot of the wrong kind.
    const ids = [avatarId, soliderId, warSpiritId, petId, spiritId, armorGuiseId];
    const places = (types: readonly number[]) =>
      other ? types.map(type => new KingHonorEmbattleInfo(type, ids[type], btImgId)) : [];
    // Without an opponent both lists become empty instead of showing slots without IDs.
    this.blueHeroList.collection = places(HEROES);
    this.blueHelpItemList.collection = places(HELPERS);
  }
}

classes.register('HonorMatchLoadView', HonorMatchLoadView);
