/**
 * What may have added a record though no answer came, by its page or dialog: a second try may make a second one. That
 * outlives the form and the dialog, until the user has been told. Who signs in next has tried nothing.
 */
export const doubts = new Set<string>()
