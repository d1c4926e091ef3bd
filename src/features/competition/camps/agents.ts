import { ThreeCity } from '#scene/camps/ThreeCity';
import type { ThreeCityAgent } from '#scene/camps/ThreeCityAgent';
import { ownRid } from '#scene/ownRid';
import { SceneManager } from '#scene/SceneManager';

export function campCity(): ThreeCity | undefined {
  const city = SceneManager.in.city;
  return city instanceof ThreeCity ? city : undefined;
}

/** Returns the agent of the player in the city of the three camps. */
export const ownAgent = (): ThreeCityAgent | undefined =>
  campCity()?.getAgentByRid(ownRid()) as ThreeCityAgent | undefined;
