/*
 * Opens both windows with pet 1, which the tip gets wrapped in a `TipVO`.
 */
import { Player } from '#player/Player';
import { TipVO } from '#ui/Tips';
import type { Openings } from '../index';

const pet = () => Player.in!._petController!.petSysInfo.getPetInfoById(1);

export const openings: Openings = {
  PetMainPropInfoWindow: pet,
  PetTip: () => new TipVO(40_004, pet()),
};
