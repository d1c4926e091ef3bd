import type { Component } from '#platform/kit/Component';

/** Where things stand with a team, and without one. */
const PLACES = {
  team: { group: 498, chat: 60 },
  alone: { group: 645, chat: 5 },
  /** Of the way out: beside the start, or alone. */
  quitBeside: 105,
  quitAlone: 288,
} as const;

type Parts =
  | 'challengeBtn'
  | 'chatBg'
  | 'createTeamBtn'
  | 'oneKeyMopUpBtn'
  | 'quitTeamBtn'
  | 'showGroup'
  | 'sweepBtn'
  | 'teamGroup';
type Room = Readonly<Record<Parts, Component>> & { readonly chatPlugin: { scrollTop: number } };

interface Standing {
  readonly hasTeam: boolean;
  readonly leads: boolean;
  /** The chosen stage can be swept. */
  readonly mayMop: boolean;
}

/** What the player can do in the room of a team; its skin is made of the parts in `skins.ts`. */
export function showTeamRoom(room: Room, { hasTeam, leads, mayMop }: Standing): void {
  const places = PLACES[hasTeam ? 'team' : 'alone'];
  room.quitTeamBtn.visible = hasTeam;
  room.quitTeamBtn.x = leads ? PLACES.quitBeside : PLACES.quitAlone;
  room.challengeBtn.visible = hasTeam && leads;
  room.sweepBtn.visible = room.oneKeyMopUpBtn.visible = !hasTeam && mayMop;
  room.createTeamBtn.visible = !hasTeam && !mayMop;
  room.showGroup.visible = !hasTeam;
  room.teamGroup.y = places.group;
  room.chatPlugin.scrollTop = places.chat;
  room.chatBg.visible = hasTeam;
}
