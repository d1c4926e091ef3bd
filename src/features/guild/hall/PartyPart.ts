import { Msg } from '#framework/messages/Msg';
import { use } from '#platform/core/classes';
import type { GivenAtts } from '#player/growth/GivenAtts';
import type { Party } from './Party';
import type { PartyInfo } from './records';

export const GUILD_CHANNEL = 3;

/** A line in the guild's channel. What players wrote has to be plain by now. */
export function postToGuild(key: string, ...values: readonly (string | number)[]): void {
  use('ChatCon')?.onSendMsg(GUILD_CHANNEL, '', Msg.getPHE(key, ...values));
}

/**
 * What `Party` holds: a part for each thing that there is to do with a guild. All that a part has besides the
 * members of this base, `Party` has as well: others ask it, and parts ask it for one another.
 */
export abstract class PartyPart {
  /** What members' heroes get by it. */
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

  /** Makes its attributes from the present state. */
  keepAtts(): void {}

  /** Forgets what it knows. */
  clear(): void {}
}
