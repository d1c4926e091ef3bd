import { classes } from '#platform/core/classes';
import { RedMarker } from './RedMarker';

/** Marker for the red points of `RedPrompt`. The states of its skin are the styles of the marker. */
export class RedPromptView extends RedMarker {}

classes.register('com.RedPromptView', RedPromptView);
