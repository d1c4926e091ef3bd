import { Channel } from '#data/ChatConstD';
import { Msg } from '#framework/messages/Msg';
import { use } from '#platform/core/classes';
import type { Party } from './Party';
import type { PartyInfo } from './records';

/**
 * Shows a message in the player's guild chat, without sending it to other members. `values` that players have written
 * must already be escaped.
 */
export function postToGuild(key: string, ...values: readonly (string | number)[]): void {
  use('ChatCon')?.onSendMsg(Channel.GUILD, '', Msg.getPHE(key, ...values));
}

/**
 * Base class for the parts of `Party`. `Party` also has all public members of each part, except those that this class
 * declares.
 */
export abstract class PartyPart {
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

  /** Updates the attributes that this part gives to the heroes. Overridden by parts that give attributes. */
  keepAtts(): void {}

  /**
   * Removes all data of this part. Called when `Party` is destroyed. For `PartyMembers`, also called when the player
   * leaves the guild.
   */
  clear(): void {}
}
