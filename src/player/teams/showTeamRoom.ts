import type { Component } from '#platform/kit/Component';

/** Positions in pixels. `group` is the y of the team's group, `chat` the scroll position of the chat. */
const PLACES = {
  team: { group: 498, chat: 60 },
  alone: { group: 645, chat: 5 },
  /** x of the leave button beside the start button. */
  quitBeside: 105,
  /** x of the leave button without a start button. */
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
  readonly mayMop: boolean;
}

/** Shows and places the buttons of a team room. The room's skin is built from the parts in `skins.ts`. */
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
