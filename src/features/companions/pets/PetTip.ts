/*
 * Fills the companion tip with a pet's level, stars and intro, using the skin state for pets.
 */
import { classes } from '#platform/core/classes';
import { showStars } from '#ui/widgets/starTiers';
import { PartnerTip } from '../PartnerTip';
import type { PetInfo } from './PetInfo';

export class PetTip extends PartnerTip<PetInfo> {
  protected override readonly state = 'petInfo_tips';

  protected override showPartner(pet: PetInfo): void {
    this.lvTxt.text = String(pet.level);
    showStars(this.starList, pet.star);
    // A missing `heroCfg` or intro clears the text.
    this.descTxt.text = pet.heroCfg?.intro ?? '';
  }
}

classes.register('PetTip', PetTip);
