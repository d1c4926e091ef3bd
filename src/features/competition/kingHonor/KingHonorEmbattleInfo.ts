import { Msg } from '#framework/messages/Msg';
import { use } from '#platform/core/classes';

/** The places of a line-up, in their order. The first three are seen as figures, the others help them. */
export const Slot = { HERO: 0, SOLDIER: 1, WAR_SPIRIT: 2, PET: 3, PERI: 4, STOIC: 5 } as const;

const TITLES = ['king_honor_hero', 'king_honor_solider', 'king_honor_goddess'];

/** A hero or a companion, as far as line-ups show it. */
export interface Member {
  readonly id?: number;
  readonly name: string;
  readonly quality: number;
  readonly level?: number;
  readonly isActive?: boolean;
  /** War spirits share one level, and each needs soul seals besides. */
  readonly isSoulActive?: boolean;
  readonly effectRes?: string;
  readonly heroBustUrl?: string;
  readonly rhombusIcon?: string;
}

/** Who stands in a place. */
const MEMBERS: readonly ((id: number, btLv: number) => Member | undefined)[] = [
  id => use('Player')?.avatarTrain?.getAvatarInfo(id),
  id => use('SoldierCon')?.sysInfo.getInfoById(id),
  id => use('Player')?.warSpirtCon?.getInfo(id),
  id => use('PetCon')?.petSysInfo.getPetInfoById(id),
  id => use('PeriCon')?.periSysInfo.getPeriInfoById(id),
  (id, btLv) => use('StoicCon')?.stoicSysInfo.getStoicInfoById(id)?.getStoicInfoByLevel(btLv),
];

/** A place of a line-up. */
export class KingHonorEmbattleInfo {
  constructor(
    readonly type: number,
    /** 0 while it is empty. */
    public id = 0,
    /** The look of a stoic. */
    public btLv = 0,
  ) {}

  get title(): string {
    const key = TITLES[this.type];
    return key ? Msg.getContent(key) : '';
  }

  get data(): Member | undefined {
    return this.id ? MEMBERS[this.type]?.(this.id, this.btLv) : undefined;
  }
}
