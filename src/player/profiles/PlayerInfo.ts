import { classes } from '#platform/core/classes';
import { PlayerSummary, type Summary } from './PlayerSummary';

/** Another player in a list, such as a ranking. Features that need more details extend this class. */
export class PlayerInfo<S extends Summary = Summary> extends PlayerSummary {
  serverData: S;

  constructor(data?: S | null) {
    super();
    this.serverData = data ?? ({} as S);
  }

  setData(data?: S | null): void {
    this.serverData = data ?? ({} as S);
  }

  get sex(): number | undefined {
    return this.serverData.sex;
  }
  set sex(sex: number | undefined) {
    this.serverData.sex = sex;
  }

  get avatarId(): number | undefined {
    return this.serverData.avatarId;
  }

  override get summary(): Summary {
    return this.serverData;
  }
}

classes.register('com.PlayerInfo', PlayerInfo);
