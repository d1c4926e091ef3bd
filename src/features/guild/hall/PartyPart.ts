import { Msg } from '#framework/messages/Msg';
import { use } from '#platform/core/classes';
import type { GivenAtts } from '#player/growth/GivenAtts';
import type { Party } from './Party';
import type { PartyInfo } from './records';

export const GUILD_CHANNEL = 3;

/** Posts a line in the guild's channel. Texts by players must be escaped already. */
export function postToGuild(key: string, ...values: readonly (string | number)[]): void {
  use('ChatCon')?.onSendMsg(GUILD_CHANNEL, '', Msg.getPHE(key, ...values));
}

/**
 * Base class for the parts of `Party`. All public members of a part, except those of this class, are also members
 * of `Party`.
 */
export abstract class PartyPart {
  /** Attributes that this part adds to the heroes. */
  readonly atts: GivenAtts<any> | undefined = undefined;

  constructor(protected readonly party: Party) {}

  protected get owner(): Party['owner'] {
    return this.party.owner;
  }
  protected get partyInfo(): PartyInfo | undefined {
    return this.party.partyInfo;
  }
  protected isOpen(prompt = true): boolean {
    return this.party.isOpen(prompt);
  }

  /** Records the attributes of the current state. */
  keepAtts(): void {}

  /** Clears the state. */
  clear(): void {}
}
