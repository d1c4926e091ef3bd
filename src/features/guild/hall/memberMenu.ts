import type { Party } from './Party';
import { Job, type PlayerPartyInfo } from './records';

const CHAT = 'menu_chat';
const KICK = 'menu_party_kick';
const DEMISE = 'menu_party_demise';
const DEMOTION = 'menu_party_demotion';
const APPOINT = 'menu_party_appoint';

/** Returns the message IDs of the actions that the player can do with another member, in the order of the menu. */
export function menuOf(own: PlayerPartyInfo | undefined, member: PlayerPartyInfo): string[] {
  if (!own || own.rid === member.rid) return [];
  const isPlain = member.partyJob > Job.VICE_LEADER;
  if (own.partyJob === Job.LEADER) return isPlain ? [APPOINT, KICK, CHAT] : [DEMISE, DEMOTION, KICK, CHAT];
  return own.partyJob === Job.VICE_LEADER && isPlain ? [KICK, CHAT] : [CHAT];
}

interface Action {
  readonly question: string;
  /** Message ID of the action's label in the menu. Missing if the action isn't about another member. */
  readonly menu?: string;
  readonly run: (party: Party, member: PlayerPartyInfo) => void;
}

const post = (question: string, menu: string, job: number): Action => ({
  question,
  menu,
  run: (party, { rid = 0 }) => party.changePartyJob(rid, job),
});

/** Code of the action with which the player leaves the guild. */
export const LEAVE = 5;

/** Actions of `menuHandler`, by code. */
export const actions: Readonly<Record<number, Action>> = {
  1: post('party_demise_msg', DEMISE, Job.LEADER),
  2: post('party_demotion_msg', DEMOTION, Job.MEMBER),
  3: post('party_appoint_msg', APPOINT, Job.VICE_LEADER),
  4: { question: 'party_kick_msg', menu: KICK, run: (party, member) => party.expelParty(member) },
  [LEAVE]: { question: 'party_quit_tip2', run: party => party.exitParty() },
};
