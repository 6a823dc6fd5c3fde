/*
 * Turns the sources folder into the game's content files by way of one output, one collection of
 * terms and one catalogue. The sets run first and share that catalogue; the manifest, the picture
 * list and the texts come after them, since they write out what has been gathered by then.
 */
using ContentBuilder;
using ContentBuilder.Sets;
using ContentBuilder.Sources;
using Tools;

var content = Path.Combine(Repository.Root, "content");

var output = new Output(content);
var terms = new Terms();
var catalogue = new Catalogue(output, terms, World.Read(Path.Combine(content, "sources")));

CountrySets.Build(catalogue);
LeaderSets.Build(catalogue);
GameplaySets.Build(catalogue);
ColourSets.Build(catalogue);
BuildingSets.Build(catalogue);
ResourceSets.Build(catalogue);
TradeSets.Build(catalogue);
ArmySets.Build(catalogue);
WarSets.Build(catalogue);
InfluenceSets.Build(catalogue);
DiplomacySets.Build(catalogue);
ExplorationSets.Build(catalogue);
EventSets.Build(catalogue);
QuestSets.Build(catalogue);
PolicySets.Build(catalogue);
SkillTreeSets.Build(catalogue);
StorySets.Build(catalogue);
ManagerSets.Build(catalogue);
RewardSets.Build(catalogue);

// ToList takes the versions as they stand before DataSet runs, so versions added further down
// would be missing from the manifest.
output.DataSet("ConfigsManifest.json", new { Versions = output.Versions.ToList() });
output.Assets("Pictures.json", catalogue.Pictures);
terms.Write(output, Path.Combine(content, "texts", "en.json"));

Console.WriteLine($"{catalogue.Countries.Count} countries, {output.Versions.Count()} data sets.");
