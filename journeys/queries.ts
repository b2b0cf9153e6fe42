/** What a page needs in its address to show something; the sweep opens it like that. */
export const queries: Record<string, string> = {
  'pages/product/goods': 'id=1',
}
