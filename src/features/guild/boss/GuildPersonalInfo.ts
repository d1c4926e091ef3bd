import { DropGroupUtils } from '#data/DropGroupUtils';
import type { ItemLike } from '#data/items';
import type { Row } from '#data/tables';
import { classes, use } from '#platform/core/classes';
import { Player } from '#player/Player';

/** A floor of the guild's tower. Each member climbs the tower alone. */
export class GuildPersonalInfo {
  id = 0;
  bossName = '';
  preBattleId = 0;
  bossPic = '';
  firstReward = 0;
  passReward = 0;
  isShow = false;
  battle: readonly { readonly percent?: string }[] = [];
  /** 1 if the player has cleared the floor. */
  state = 0;
  #passRewards: ItemLike[] | undefined;
  #firstRewards: ItemLike[] | undefined;

  setTemplateCfg(row: Row<'GuildPersonalBossData'>): void {
    const { id, bossName, preBattleId = 0, bossPic = '', firstReward, passReward, isShow = false } = row;
    this.id = id;
    this.bossName = bossName;
    this.preBattleId = preBattleId;
    this.bossPic = bossPic;
    this.firstReward = firstReward;
    this.passReward = passReward;
    this.isShow = isShow;
    // Tables can contain empty entries and lists here.
    this.battle = (row.battle ?? []).filter(
      entry => entry && typeof entry === 'object' && !Array.isArray(entry),
    );
  }

  get passRewards(): ItemLike[] {
    this.#passRewards ??= DropGroupUtils.getAllDropItems(this.passReward);
    return this.#passRewards;
  }
  get firstRewards(): ItemLike[] {
    this.#firstRewards ??= DropGroupUtils.getAllDropItems(this.firstReward);
    return this.#firstRewards;
  }

  canChallenge(): boolean {
    const isReached =
      !this.preBattleId || use('PartyPersonalBoss')?.getBossInfo(this.preBattleId)?.state === 1;
    return isReached && !this.state;
  }

  /**
   * Returns whether the player can get the floor's rewards without a fight. The floor's ID must be at most half the ID
   * of the highest floor that the player has ever cleared.
   */
  canMopUp(): boolean {
    return this.canChallenge() && this.id <= Math.floor((Player.in?.partyPerBossMaxId ?? 0) / 2);
  }

  /** Returns the percentage by which the boss is weaker after `count` members have cleared the floor. */
  getPercent(count: number): string {
    const place = Math.max(0, Math.min(count, this.battle.length - 1));
    return place ? (this.battle[place].percent ?? '') : '';
  }

  getProgressItem(): ItemLike | undefined {
    return this.passRewards.at(-1);
  }
}

classes.register('com.GuildPersonalInfo', GuildPersonalInfo);
