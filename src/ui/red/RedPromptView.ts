import { classes } from '#platform/core/classes';
import { RedMarker } from './RedMarker';

/** The marker of the conditions that screens register. Its looks are states of the one skin. */
export class RedPromptView extends RedMarker {}

classes.register('com.RedPromptView', RedPromptView);
