import { Msg } from '#framework/messages/Msg';
import type { IComAssistBuff } from './ComAssistBuff';

/** Star data of a companion. `CompanionBuffInfo` uses it to check whether a buff is unlocked. */
export interface BuffStars {
  readonly level: number;
  readonly owner: { readonly name: string; readonly isActive: boolean } | undefined;
}

/** A buff that a companion gets with a certain number of stars. */
export class CompanionBuffInfo<S extends BuffStars = BuffStars> implements IComAssistBuff {
  constructor(
    protected readonly stars: S,
    readonly buffId: number,
    readonly index = 0,
    readonly unlockStar = 0,
  ) {}

  get isUnlock(): boolean {
    return !!this.stars.owner?.isActive && this.stars.level >= this.unlockStar;
  }

  get conditionStr(): string {
    if (this.isUnlock) return '';
    const name = this.stars.owner?.name ?? '';
    return this.unlockStar
      ? Msg.getPHE('hero_buff_unlock_condition_desc', name, this.unlockStar)
      : Msg.getPHE('hero_buff_unlock_condition_desc_2', name);
  }
}
