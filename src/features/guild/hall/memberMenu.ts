import type { Party } from './Party';
import { Job, type PlayerPartyInfo } from './records';

const CHAT = 'menu_chat';
const KICK = 'menu_party_kick';

/** What one member may do to another, in the order of the menu. */
export function menuOf(own: PlayerPartyInfo | undefined, member: PlayerPartyInfo): string[] {
  if (!own || own.rid === member.rid) return [];
  const isPlain = member.partyJob > Job.VICE_LEADER;
  if (own.partyJob === Job.LEADER)
    return isPlain
      ? ['menu_party_appoint', KICK, CHAT]
      : ['menu_party_demise', 'menu_party_demotion', KICK, CHAT];
  return own.partyJob === Job.VICE_LEADER && isPlain ? [KICK, CHAT] : [CHAT];
}

interface Deed {
  readonly question: string;
  readonly needsMember: boolean;
  readonly run: (party: Party, member: PlayerPartyInfo) => void;
}

const post = (question: string, job: number): Deed => ({
  question,
  needsMember: true,
  run: (party, { rid = 0 }) => party.changePartyJob(rid, job),
});

/** By their codes. */
export const deeds: Readonly<Record<number, Deed>> = {
  1: post('party_demise_msg', Job.LEADER),
  2: post('party_demotion_msg', Job.MEMBER),
  3: post('party_appoint_msg', Job.VICE_LEADER),
  4: { question: 'party_kick_msg', needsMember: true, run: (party, member) => party.expelParty(member) },
  5: { question: 'party_quit_tip2', needsMember: false, run: party => party.exitParty() },
};
