import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { IComAssistBuff } from '../ComAssistBuff';

interface Stars {
  readonly level: number;
  readonly isOpen: boolean;
  readonly owner: { readonly name: string; readonly isActive: boolean } | undefined;
}

/** The buff that a peri's stars bring, at one of its levels. */
export class PeriBuffInfo implements IComAssistBuff {
  constructor(
    private readonly stars: Stars,
    readonly buffId: number,
    readonly index = 0,
    readonly unlockStar = 0,
    readonly buffLevel = 1,
  ) {}

  get isUnlock(): boolean {
    const { owner, isOpen, level } = this.stars;
    return !!owner?.isActive && isOpen && level >= this.unlockStar;
  }

  get conditionStr(): string {
    if (this.isUnlock) return '';
    const name = this.stars.owner?.name ?? '';
    return this.unlockStar
      ? Msg.getPHE('hero_buff_unlock_condition_desc', name, this.unlockStar)
      : Msg.getPHE('hero_buff_unlock_condition_desc_2', name);
  }
}

classes.register('com.PeriBuffInfo', PeriBuffInfo, ['IComAssistBuff']);
declare module '#platform/core/classes' {
  interface Classes {
    PeriBuffInfo: typeof PeriBuffInfo;
  }
}
