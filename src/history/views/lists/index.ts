// The list alone, for the main page, which needs no details and no filter forms.
export * from './history-list';
